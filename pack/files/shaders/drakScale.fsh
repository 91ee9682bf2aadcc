// Night falls as u_dark goes from 0 to 1; the other three are the colour of the night.
uniform float u_dark;
uniform float u_drak_r;
uniform float u_drak_g;
uniform float u_drak_b;
void main() {
    vec4 seen = texture2D(picture, place, -0.6) * color;
    gl_FragColor = vec4(seen.rgb * mix(vec3(1.0), vec3(u_drak_r, u_drak_g, u_drak_b), u_dark), seen.a);
}
