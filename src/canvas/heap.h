// Inside of the layer: memory that a program touches for the first time is dear, 5 ms a megabyte in a virtual machine.
// So the allocator keeps what was freed, and has some more at hand that another thread has touched.
//
// heap.cpp knows how glibc lays out its heap. The game plays the same without it, with a late picture here and there:
// its first line switches it off.
#pragma once

namespace canvas::heap {
void keepFreed();  // before there are other threads
void touchSpare(); // again when much has been taken
void giveBack();   // after much has been freed: what a full moment took beyond the usual
}
