// The only file that is compiled with this path: work trees share everything else in the compiler's cache.
#include "support/source_dir.h"

const std::string sourceDir = SOURCE_DIR;
const std::string packDir = sourceDir + "/build/release/pack";
