/*
 * Sums up response times and server gaps and keeps their running averages.
 */
#include "progress/network_statics.h"

void vqNetworkStaticsData::addResponseTime(int64_t ms) {
    maxResponseMs = std::max(maxResponseMs, ms);
    minResponseMs = std::min(minResponseMs, ms);
    totalResponseMs += ms;
    // Counted before dividing, so the first response divides by 1.
    averageResponseMs = totalResponseMs / ++responseCount;
}

void vqNetworkStaticsData::addServerGap(float ms) {
    totalServerGap += ms;
    averageServerGap = totalServerGap / float(++serverGapCount) / 1000;
}
