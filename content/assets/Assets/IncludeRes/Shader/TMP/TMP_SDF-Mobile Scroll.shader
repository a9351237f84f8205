UI/Text Scroll
