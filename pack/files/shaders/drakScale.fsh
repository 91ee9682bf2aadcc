uniform float u_dark, u_drak_r, u_drak_g, u_drak_b;

void main() {
    vec4 c = texture2D(picture, place) * color;
    gl_FragColor = vec4(mix(c.rgb, c.rgb * vec3(u_drak_r, u_drak_g, u_drak_b), u_dark), c.a);
}
