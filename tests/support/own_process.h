// One start of the game in a process of its own, so that nothing but its files carries progress to the next.
#pragma once
#include <cstdlib>
#include <functional>
#include <iostream>
#include <sys/wait.h>
#include <unistd.h>

struct Ending {
    bool isWell;
    int signal; // of which it died; 0: none
};

inline Ending inOwnProcess(const std::function<bool()>& work) {
    std::cout.flush();
    const pid_t child = fork();
    if (child == 0)
        std::exit(work() ? 0 : 1);
    int status = 0;
    if (child < 0 || waitpid(child, &status, 0) < 0)
        return {false, 0};
    return {status == 0, WIFSIGNALED(status) ? WTERMSIG(status) : 0};
}
