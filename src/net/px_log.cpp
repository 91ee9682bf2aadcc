/*
 * Queues records of what players do and posts each to the log server, with details of the player
 * and the device added. A record from mmServerLog waits until sendServeLog is called, while report
 * does both. The reply is merely written to the game's own log, so a record that fails isn't
 * queued again.
 */
#include "net/px_log.h"
#include "engine/engine_root.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "net/hosts.h"
#include "net/network.h"
#include "net/server_settings.h"
#include "progress/game_progress.h"
#include "progress/save.h"

namespace {
void onServerLogRequestCompleted(const canvas::HttpReply& reply) {
    if (reply.ok)
        vqLogger::the().log(vqLogger::Debug, "log response[%s]", reply.body);
    else
        vqLogger::the().log(vqLogger::Info, "response fail [%s]", reply.error);
}
}

canvas::Json vqPXLogData_V2::makeJsonValue() const {
    return canvas::Json()
        .set("code", code)
        .set("value_str_1", value_str_1)
        .set("value_int_2", value_int_2)
        .set("value_int_3", value_int_3)
        .set("value_int_4", value_int_4)
        .set("value_int_5", value_int_5)
        .set("value_int_6", value_int_6)
        .set("value_str_7", value_str_7)
        .set("value_int_8", value_int_8);
}

canvas::Json vqPXLogData::makeJsonValue() const {
    canvas::Json json = canvas::Json().set("event", event).set("name", name).set("value_str_1", value_str_1);
    // Raised before each use, so the values are named from value_int_1 to value_int_5.
    int number = 0;
    for (const int value : {value_int_1, value_int_2, value_int_3, value_int_4, value_int_5})
        json.set("value_int_" + std::to_string(++number), value);
    return json;
}

void vqPXLog::report(const vqPXLogData_V2& record) {
    mmServerLog(record);
    sendServeLog();
}

void vqPXLog::sendServeLog() {
    // The queue is emptied before the loop begins, so a record that onRecord adds doesn't disturb
    // the loop; it waits for the next call.
    for (const vqPXLogData_V2& record : std::exchange(m_queue, {})) {
        if (onRecord)
            onRecord(record);
        if (!IS_SINGLE_MODE)
            sendServeLogToServer(record);
    }
}

void vqPXLog::sendServeLogToServer(const vqPXLogData_V2& record) {
    const vqEngineRoot& device = vqEngineRoot::the();
    canvas::Json json = record.makeJsonValue();
    // These keys are added on top of those from makeJsonValue, so a new field there must not reuse
    // one of their names.
    json.set("uuid", device.getUUID())
        .set("user_id", player().userId.empty() ? "-1" : player().userId)
        .set("vendor_id", VENDOR_ID)
        .set("country_code", device.getCountryCode())
        .set("version", vqEngineRoot::getVersion())
        .set("build", std::to_string(net::buildNumber))
        .set("PLATFORM_ID", PLATFORM_ID)
        .set("device_model", net::deviceModel());
    vqNetwork::the().carrier(net::makePost(LOG_SERVER_V2_URL, "tag=_Release&log=" + json.dump()),
                             onServerLogRequestCompleted);
}
