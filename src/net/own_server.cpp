/*
 * Starts the server program as a child process and talks to it over a socket pair, whose other end
 * is the child's input and output. The constructor spawns it; isReady, asked repeatedly, gathers
 * the first line that it prints and takes the server's address from it. The state goes from
 * Starting to Ready or Failed and doesn't change after that. The destructor closes the socket and
 * waits for the child to end.
 */
#include "net/own_server.h"
#include "canvas/app.h"
#include "canvas/files.h"
#include "engine/engine_root.h"
#include "engine/lib.h"
#include "engine/settings.h"
#include "framework/app_end.h"
#include "gamedata/string_table.h"
#include "net/hosts.h"
#include "net/wire.h"
#include <csignal>
#include <dlfcn.h>
#include <filesystem>
#include <iostream>
#include <poll.h>
#include <spawn.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

namespace net {
namespace {
constexpr int msToStart = 60'000, msToEnd = 2000;

std::string program() { // beside this library, whoever has loaded it
    Dl_info library{};
    dladdr(reinterpret_cast<void*>(&program), &library);
    return std::filesystem::path(library.dli_fname).replace_filename("lumo-server");
}

std::vector<std::string> commandLine() {
    std::vector<std::string> words{program(), "--child",
                                   "--port",  "0",
                                   "--pack",  canvas::files::packageFolder(),
                                   "--data",  canvas::files::writableFolder() + "server"};
    if (engine::settings::number("developer"))
        words.push_back("--dev");
    if (canvas::app::isPiloted())
        words.insert(words.end(), {"--test-clock", "--seed", std::to_string(canvas::app::seed())});
    return words;
}

bool canSave() { // else the log says which folder it is, and why
    constexpr const char* probe = "probe";
    // 65,536 blanks are written, so a disk that is nearly full fails the probe as well as a folder
    // that refuses files.
    constexpr size_t room = 1 << 16;
    const bool can = canvas::files::replaceSafely(probe, std::string(room, ' '));
    std::error_code ignored;
    std::filesystem::remove(canvas::files::writableFolder() + probe, ignored);
    return can;
}

// In a process group of its own: Ctrl-C is for the game, which still has something to send then.
int spawn(std::vector<std::string> words, int line, pid_t& process) {
    std::vector<char*> pointers;
    for (std::string& word : words)
        pointers.push_back(word.data());
    // posix_spawn finds the end of the arguments by this null. The pointers lead into words, which
    // must stay unchanged until the call returns.
    pointers.push_back(nullptr);
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, line, STDIN_FILENO);
    posix_spawn_file_actions_adddup2(&files, line, STDOUT_FILENO);
    // Closes everything from descriptor 3 up in the child. Its error output stays that of the
    // game, so its messages reach the same terminal.
    posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETPGROUP);
    // The error number is the return value here, whereas socketpair leaves its own in errno; start
    // joins the two into one.
    const int error = posix_spawn(&process, pointers[0], &files, &attributes, pointers.data(), environ);
    posix_spawnattr_destroy(&attributes);
    posix_spawn_file_actions_destroy(&files);
    return error;
}
}

OwnServer::OwnServer() { start(); }

void OwnServer::start() {
    int ends[2] = {-1, -1};
    const int error =
        socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends) ? errno : spawn(commandLine(), ends[1], m_process);
    // The game must give up its copy of the child's end: while it is open, read would never report
    // that the child has gone.
    close(ends[1]);
    m_line = ends[0];
    if (error) {
        std::cerr << "lumo: " << program() << ": " << std::strerror(error) << "\n";
        fail();
    }
}

OwnServer::~OwnServer() {
    // Closing comes before waiting, since the closed line is what tells the child to end.
    close(m_line);
    // Without a child there is nothing to wait for, and waitpid and kill would take 0 as the
    // game's own process group.
    if (m_process <= 0)
        return;
    // Looks about once a millisecond. At 2000 the kill is sent, once, and the loop goes on until
    // waitpid has collected the child.
    for (int waited = 0; waitpid(m_process, nullptr, WNOHANG) == 0; ++waited) {
        if (waited == msToEnd)
            kill(m_process, SIGKILL); // all that it answered is in its books
        vqSleepMs(1);
    }
}

bool OwnServer::isReady() {
    // With 0 the poll returns at once, so the caller isn't held up and asks again later.
    if (m_state == Starting)
        readGreeting(canvas::app::isPiloted() ? msToStart : 0);
    return m_state == Ready;
}

bool isServerThere() { return !OwnServer::ifAny() || OwnServer::the().isReady(); }

void OwnServer::readGreeting(int mostMs) {
    pollfd line{m_line, POLLIN, 0};
    // The line may come in pieces; m_greeting keeps them from one call to the next until the line
    // break is there.
    while (!m_greeting.ends_with('\n')) {
        // Silence is a failure only if there was a wait; otherwise the state stays Starting.
        if (poll(&line, 1, mostMs) <= 0)
            return mostMs > 0 ? fail() : void();
        char signs[128];
        const ssize_t count = read(m_line, signs, sizeof signs);
        if (count <= 0) // it has said why on the terminal
            return fail();
        m_greeting.append(signs, size_t(count));
    }
    if (!m_greeting.starts_with(greeting))
        return fail();
    // The line break goes first, or ends_with couldn't find the note about older books. That note
    // is cut off next, so that only the address is left behind the greeting.
    m_greeting.pop_back();
    m_hasOlderBooks = m_greeting.ends_with(withOlderBooks);
    if (m_hasOlderBooks)
        m_greeting.resize(m_greeting.size() - withOlderBooks.size());
    engine::settings::set("game_server", m_greeting.substr(greeting.size()));
    initAppDefaultConfiguration();
    m_state = Ready;
}

void OwnServer::fail() {
    m_state = Failed;
    std::cerr << (canSave() ? "lumo: the game's server didn't start. With --offline it plays without one.\n"
                            : "lumo: nothing can be saved there. With --data DIR it takes another folder.\n");
    if (canvas::app::isHeadless() || !vqEngineRoot::ifAny())
        canvas::app::quit(1);
    else // who started it by an icon sees no terminal
        showMessageAndExitGame(textOf("msg_save_failed"));
}
}
