// The first of the developers' pages: debug switches at the right, and what can be reset, fetched or sped up at the
// left.
#pragma once
#include "devtools/pages/page_look.h"
#include "engine/engine_root.h"
#include "net/network.h"

class vqTestPageConfig : public devtools::Page, public vqEnginePopupListener, public vqNetworkListener {
public:
    static constexpr int firstSwitch = 100; // the number of its button; those of the actions count from 0

    bool init();
    void clickPopupWindow(int64_t box, int button) override;
    void connectResult(int sequence, bool ok, const std::string&, const std::string&, const canvas::Json&) override;

private:
    struct Action {
        std::string name;
        canvas::Task run;
    };
    std::vector<Action> actions();
    void initConfigDebugFlag();
    void updateConfigDebugFlag();
    void initMenu();
    void menuCallback(int number);

    void askToDeleteAll();
    void resetDailyQuests();
    void reset(const canvas::Json& request, canvas::Task done);
    void await(int sequence, canvas::Task done);

    std::vector<devtools::Plate> m_switches;
    std::map<int, canvas::Task> m_awaited; // by the number of the request
    std::optional<int64_t> m_question;
};
