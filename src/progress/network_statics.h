#pragma once
#include "prelude.h"

struct vqNetworkStaticsData { // of the requests of this run; only the log reads them
    int64_t receivedBytes = 0, sentBytes = 0;
    int64_t averageResponseMs = 0, totalResponseMs = 0, responseCount = 0;
    int64_t maxResponseMs = -1, minResponseMs = UINT32_MAX;
    float totalServerGap = 0, averageServerGap = 0; // in ms, and in seconds
    int64_t serverGapCount = 0;

    void initStatics() { *this = {}; } // spare
    void addSendLength(int bytes) { sentBytes += bytes; }
    void addReceiveLength(int bytes) { receivedBytes += bytes; }
    void addResponseTime(int64_t ms);
    void addServerGap(float ms);
};
