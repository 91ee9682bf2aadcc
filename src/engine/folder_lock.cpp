#include "engine/folder_lock.h"
#include "engine/lib.h"
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace engine {
FolderLock::FolderLock(const std::string& folder, int mostMs)
    : m_folder(open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)) {
    constexpr int pauseMs = 5;
    for (int waited = 0;; waited += pauseMs) {
        m_isTakenByAnother = flock(m_folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
        if (!m_isTakenByAnother || waited >= mostMs)
            return;
        vqSleepMs(pauseMs);
    }
}

FolderLock::~FolderLock() { close(m_folder); }
}
