// What players do, for the log server. Nobody waits for it, and what is lost is lost.
//
//     vqPXLog::the().report({.code = "Puzzle_Info_Start", .value_int_2 = stage});
#pragma once
#include "canvas/json.h"
#include "engine/singleton.h"

struct vqPXLogData_V2 { // what the values mean depends on the code
    std::string code{}, value_str_1{};
    int value_int_2 = 0, value_int_3 = 0, value_int_4 = 0, value_int_5 = 0, value_int_6 = 0;
    std::string value_str_7{};
    int value_int_8 = 0;

    canvas::Json makeJsonValue() const;
};

struct vqPXLogData { // the form before it; nothing sends it any more
    std::string event{}, name{}, value_str_1{};
    int value_int_1 = 0, value_int_2 = 0, value_int_3 = 0, value_int_4 = 0, value_int_5 = 0;

    canvas::Json makeJsonValue() const;
};

class vqPXLog : public vqSingleton<vqPXLog> {
public:
    void mmServerLog(const vqPXLogData_V2& record) { m_queue.push_back(record); }
    void sendServeLog();                       // all that is queued; without a server it is dropped
    void report(const vqPXLogData_V2& record); // both at once

    std::function<void(const vqPXLogData_V2&)> onRecord; // for tests: hears of each, also without a server

private:
    void sendServeLogToServer(const vqPXLogData_V2&);
    std::vector<vqPXLogData_V2> m_queue;
};
