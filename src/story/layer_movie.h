// Pictures that follow each other, and fade in or out.
#pragma once
#include "canvas/node.h"

class vqVwSpriteCommon;

struct vqMovieSceneData {
    enum Type { Still, FadeIn, FadeOut };
    int type = Still;
    vqVwSpriteCommon* sprite = nullptr; // lives with the show that it is given to
    float duration = -1;                // below 0: it waits for a tap

    void show() const;
    bool showAt(float elapsed) const; // true: its time is over
};

class vqLayerMovieListener { // counted, as nodes are
public:
    virtual void endMovie() = 0;

protected:
    virtual ~vqLayerMovieListener() = default;
};

class vqLayerMovie : public canvas::Layer { // of pictures of 960 x 640, held by their upper left corners
public:
    void initLayer(std::vector<vqMovieSceneData> slides, vqLayerMovieListener* listener);
    void update(float dt) override;
    void nextScene();
    void setCurrentScene(int index);

private:
    const vqMovieSceneData* current() const { return m_current < m_slides.size() ? &m_slides[m_current] : nullptr; }
    std::vector<vqMovieSceneData> m_slides;
    canvas::Weak<vqLayerMovieListener> m_listener;
    size_t m_current = 0;
    float m_elapsed = 0;
};

class vqLayerMovieScene : public canvas::Layer { // one slide on its own; its picture stays where its maker put it
public:
    void initLayer(const vqMovieSceneData& slide);
    void startScene() { m_slide.show(); }
    void update(float dt) override { updateScene(dt); }
    void updateScene(float dt) { m_ended |= m_slide.showAt(m_elapsed += dt); }
    void nextScene() { m_ended = true; }
    bool isEndScene() const { return m_ended; } // spare

private:
    vqMovieSceneData m_slide;
    canvas::Ptr<canvas::Node> m_picture;
    float m_elapsed = 0;
    bool m_ended = false;
};
