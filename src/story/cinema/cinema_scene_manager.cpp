#include "story/cinema/cinema_scene_manager.h"
#include "canvas/files.h"
#include "engine/file.h"
#include "engine/logger.h"
#include "story/cinema/element.h"

bool vqCinemaSceneManager::initScene(const std::string& file, bool skipAllowed) {
    m_skipAllowed = skipAllowed;
    m_scenes.clear();
    vqTinyXmlSystem xml;
    if (canvas::files::isSafeName(file)) {
        const bool read = vqFile::isExistFile(file) ? xml.loadFromData(file, vqFile::getAppFileData(file).value_or(""))
                                                    : xml.loadFile("scene/" + file);
        if (!read)
            return false;
    }
    for (const story::Element& scene : story::Element(xml.getFirstChildElement("cinema")).children("scene"))
        m_scenes.emplace_back().parseData(scene);
    if (m_scenes.empty())
        vqLogger::the().log(vqLogger::Error, "script %s has no scenes", file);
    return !m_scenes.empty();
}

void vqCinemaSceneManager::startScene() {
    for (const vqCinemaScene& scene : m_scenes)
        scene.preload();
    goTo(0);
}

void vqCinemaSceneManager::goTo(size_t scene) {
    m_current = scene;
    m_ended = scene >= m_scenes.size();
    if (!m_ended)
        m_scenes[scene].startScene();
}

void vqCinemaSceneManager::update(float dt) {
    if (m_ended)
        return;
    m_scenes[m_current].update(dt);
    if (m_scenes[m_current].isEnd())
        nextScene();
}

void vqCinemaSceneManager::onTouchBegan() {
    if (!m_ended && m_scenes[m_current].onTouchBegan())
        nextScene();
}

void vqCinemaSceneManager::nextScene() {
    if (m_ended)
        return;
    m_scenes[m_current].endScene();
    goTo(m_current + 1);
}

void vqCinemaSceneManager::skipScene() {
    if (m_ended || !m_skipAllowed)
        return;
    m_scenes[m_current].endScene();
    size_t next = m_current + 1;
    while (next + 1 < m_scenes.size() && !m_scenes[next].isDontSkipScene())
        ++next;
    goTo(next);
}

void vqCinemaSceneManager::endCinema() {
    for (vqCinemaScene& scene : m_scenes)
        scene.endCinema();
}

void vqCinemaSceneManager::giveForGood() const {
    for (const vqCinemaScene& scene : m_scenes)
        scene.giveForGood();
}
