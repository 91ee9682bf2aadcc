// Software GL keeps a little memory of its own until the process ends.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libubsan.so\nleak:swrast_dri.so\nleak:libLLVM\nleak:libGLES\nleak:libEGL\n";
}
