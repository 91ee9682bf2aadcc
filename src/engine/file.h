// Files of the writable folder, and whole files from there or from the package. A "name" is meant inside the writable
// folder, a "path" is taken as it is.
#pragma once
#include "prelude.h"

// Writes and reads numbers and texts, lowest byte first, without tags or gaps. What is written stands in the file only
// after close(), all of it or nothing.
class vqFile {
public:
    vqFile() = default;
    vqFile(const vqFile&) = delete;
    vqFile& operator=(const vqFile&) = delete;
    ~vqFile() { close(); }

    bool wOpenF(std::string_view name);
    bool rOpenF(std::string_view name);
    bool rOpenF(std::string_view name, std::string_view mode); // as fopen() means it
    bool close();                                              // false: the old file stands unchanged
    void seek(long offset, int whence);      // whence 0: from the start, 1: from here, 2: from the end
    bool failed() const { return m_failed; } // more was asked for than the file holds

    void writeInt(int32_t value) { writeRaw(value); }
    void writeFloat(float value) { writeRaw(value); }   // spare
    void writeDouble(double value) { writeRaw(value); } // spare
    void writeBool(bool value) { writeRaw(value); }     // spare
    void writeString(std::string_view text);            // spare; its length, then its bytes
    void write(const void* bytes, size_t n);

    // 0, false or empty behind the end of the file.
    uint8_t readByte() { return readRaw<uint8_t>(); }
    int32_t readInt() { return readRaw<int32_t>(); }
    float readFloat() { return readRaw<float>(); }    // spare
    double readDouble() { return readRaw<double>(); } // spare
    bool readBool() { return readByte() != 0; }       // spare
    void readString(std::string& text);               // spare; up to the first zero byte
    bool read(void* buffer, size_t n);
    bool readLine(std::string& word); // the next word; false at the end

    static std::string getRealPath(std::string_view name);
    static bool isExistFile(std::string_view name) { return isExistPath(getRealPath(name)); }
    static bool isExistPath(const std::string& path);
    static bool isDirectoryByPath(const std::string& path);
    static bool deleteFile(std::string_view name);
    static bool renameFile(std::string_view from, std::string_view to);
    static bool createDummyFile(std::string_view name);
    static std::string getFileExtension(std::string_view name); // spare; the whole name when it holds no point
    static void setResourceRootPath(std::string path);          // spare
    static const std::string& getResourceRootPath();            // spare
    static std::string getResourcePath(std::string_view name);
    static bool isExistResourceFile(std::string_view name); // spare

    static std::optional<std::string> getFileData(const std::string& path); // an empty file is "", a missing one null
    static std::optional<std::string> getAppFileData(std::string_view name) { return getFileData(getRealPath(name)); }
    static std::optional<std::string> getResourceFileData(std::string_view name); // an empty packaged file is null too

    // Takes the first line off `rest`; null when nothing is left. Lines end with LF or CR LF.
    static std::optional<std::string_view> readLine(std::string_view& rest);

private:
    template<class T> void writeRaw(T value) { write(&value, sizeof value); }
    template<class T> T readRaw() {
        T value{};
        read(&value, sizeof value);
        return value;
    }

    bool m_reads = false, m_writes = false, m_failed = false;
    std::string m_name, m_bytes;
    size_t m_at = 0;
};
