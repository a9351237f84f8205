shader Hidden/Copy
cull off
ztest always
zwrite off
alpha kept
tone off
fog off
texture _MainTex white

fragment:
vec4 shade() { return texture(_MainTex, vUv.xy); }
