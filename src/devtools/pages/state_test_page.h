// The developers' scene: one page at a time, above a row of buttons and the build's name.
#pragma once
#include "framework/scenes/state.h"

class vqStateTestPage : public framework::State {
public:
    enum Page { Config, Stages, LateStages, SampleScenes, Stories, LaterStories, LatestStories, Back };

    static canvas::Ptr<canvas::Scene> createScene(const std::string& name = "st_test_page") {
        return framework::makeScene<vqStateTestPage>(name);
    }
    bool init();
    void setPage(int page); // anew, also when it shows already

private:
    void initMainMenu();
    void addBuildLine();
    void menuCallback(int number);
    void initTestPageStage(int firstPosition);
    void initTestPageScript(int firstOrder);
    template<class T> T* turnTo();

    canvas::Weak<canvas::Node> m_page;
    bool m_leaving = false;
};
