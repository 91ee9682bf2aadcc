// Inside of the layer: work on other threads, so that no frame has to wait for it.
#pragma once
#include "canvas/geometry.h"

namespace canvas::background {

enum class Turn { Next, Last };
void run(Task, Turn); // it may touch no node, and nothing that ends with the program

// Memory that a program touches for the first time is dear: 5 ms a megabyte in a virtual machine. So the allocator
// keeps what was freed, and has some more at hand that another thread has touched.
void keepFreedMemory();  // before there are other threads
void touchSpareMemory(); // again when much has been taken
void giveBackMemory();   // after much has been freed: what a full moment took beyond the usual
}
