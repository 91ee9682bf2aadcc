// The root of the game: what every screen asks for.
#pragma once
#include "canvas/node.h"
#include "engine/singleton.h"

class vqBackbuttonAction;
class vqGameMap;
class vqGameMapStage;

class vqGame : public vqSingleton<vqGame> {
public:
    // The back key goes to the newest of these; to `otherwise` when there is none.
    void addKeyboardListenerForBackButton(vqBackbuttonAction* action); // once; an old place stays
    void removeKeyboardListenerForBackButton(vqBackbuttonAction* action) { std::erase(m_backActions, action); }
    void clearAllKeyboardListenerForBackButton() { m_backActions.clear(); }
    size_t getKeyboardListerForBackButtonSize() const { return m_backActions.size(); }
    void clickBackButton(vqBackbuttonAction* otherwise); // not while one is answering, nor behind the busy circle

    unsigned playSound(const std::string& name, std::string_view extension, float volume = 1); // an id; 0: silence
    void stopSound(unsigned id);

    void initShader();
    void releaseShader() { m_shades = {}; }
    canvas::Shade getGlProgramStateGreyScale() const { return m_shades.grey; }
    canvas::Shade getGlProgramStateRedScale() const { return m_shades.red; }
    canvas::Shade getGlProgramStateNormalScale() const { return m_shades.normal; }
    canvas::Shade getGlProgramStateBlackScale() const { return m_shades.black; }
    canvas::Shade getGlProgramStateDarkScale() const { return m_shades.dark; }

    // The maps register themselves; null when none runs.
    vqGameMap* getCurrentGameMap() const { return m_map; }
    void setCurrentGameMap(vqGameMap* map) { m_map = map; }
    vqGameMapStage* getCurrentGameMapStage() const { return m_stageMap; }
    void setCurrentGameMapStage(vqGameMapStage* map) { m_stageMap = map; }

private:
    std::vector<vqBackbuttonAction*> m_backActions;
    bool m_backBusy = false;
    struct {
        canvas::Shade grey{}, red{}, normal{}, black{}, dark{};
    } m_shades;
    vqGameMap* m_map = nullptr;
    vqGameMapStage* m_stageMap = nullptr;
};
