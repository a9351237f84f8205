shader Digits
// One place of the numbers on a drum. Number n stands in front at offset n - 1, the next one below it.
queue 3000
blend alpha
zwrite off
shadow off
tone off
texture _MainTex white
color _Color #3B2A3A
float _Offset 0
float _NumberMax 30
float _NumberMin 1
float _NumberType 0
float _DigitType 0
float _Rows 4.2

fragment:
vec4 shade() {
    float angle = asin(clamp(vUv.y * 2.0 - 1.0, -0.999, 0.999)) / 3.14159;
    float row = _Offset - angle * _Rows;
    float whole = floor(row + 0.5);
    float number = _NumberType > 1.5 ? whole + 1.0 : mod(whole, _NumberMax) + 1.0;
    if (_NumberType > 1.5 && (number < _NumberMin - 0.5 || number > _NumberMax + 0.5)) discard;
    float digit = mod(floor((number + 0.5) / pow(10.0, _DigitType)), 10.0);
    vec2 at = vec2((digit + vUv.x) / 10.0, clamp(0.5 - (row - whole), 0.01, 0.99));
    float front = cos(angle * 3.14159);
    return vec4(_Color.rgb, textureLod(_MainTex, at, 0.0).a * front * front);
}
