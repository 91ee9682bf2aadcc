#include "app/command_line.h"

int main(int argc, char** argv) { return app::start({argv + 1, argv + argc}); }
