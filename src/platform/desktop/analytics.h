#pragma once
#include "platform/back_end.h"
#include "platform/desktop/journal.h"

namespace platform {

class DesktopAnalytics final : public Analytics { // nothing leaves the machine
public:
    explicit DesktopAnalytics(Journal& journal)
        : m_journal(journal) {}

    void page(Text name, bool flag) override { m_journal.note("analyticsTrackPage2", {name, flag ? "true" : "false"}); }
    void event(Text name) override { m_journal.note("analyticsLogEvent", {name}); }
    void event(Text name, std::span<const std::string> pairs) override {
        std::string all = name;
        for (Text part : pairs)
            all += ", " + part;
        m_journal.note("analyticsLogEventEx", {all});
    }
    void gameEvent(Text category, Text action, Text label, int value) override {
        m_journal.note("analyticsTrackEvent", {category, action, label, value});
    }
    void typedEvent(Text name, int first, int second, Text third, Text fourth) override {
        m_journal.note("analyticsLogEventByType", {name, first, second, third, fourth});
    }
    void purchase(Text item, Text second, Text third, int count, double price) override {
        m_journal.note("analyticsBuyItem", {item, second, third, count, price});
    }
    void attribute(Text token) override { m_journal.note("setEvent", {token}); }

private:
    Journal& m_journal;
};
}
