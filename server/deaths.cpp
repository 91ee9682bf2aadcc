#include "server/deaths.h"
#include "gamedata/cipher.h"
#include <iterator>

namespace server {
namespace {
constexpr size_t mostDeaths = 2;      // once it may have been killed in the midst of a sound one
const std::string noRequest(64, ' '); // as long as a hash; made before a request can take all memory

std::multiset<std::string> readWords(const std::string& file) {
    std::ifstream words(file);
    return {std::istream_iterator<std::string>(words), {}};
}
}

Deaths::Deaths(const std::string& file)
    : m_requests(readWords(file))
    , m_file(file) {
    for (const std::string& request : m_requests)
        m_file << request << "\n";
    m_end = m_file.tellp();
    m_file.flush();
}

void Deaths::writeLast(const std::string& line) {
    m_file.clear(); // the disk may have room again
    m_file.seekp(m_end);
    m_file << line << std::flush;
}

Deaths::Risk::Risk(Deaths& deaths, std::string_view requestId)
    : m_deaths(deaths) {
    const std::string request = sha256(requestId);
    if (deaths.m_requests.count(request) >= mostDeaths)
        throw std::runtime_error("the server died at it before");
    deaths.writeLast(request);
}

Deaths::Risk::~Risk() { m_deaths.writeLast(noRequest); }
}
