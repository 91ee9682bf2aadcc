// Somebody who stands, sits and walks in the town. He does nothing of his own accord: scripts and cutscenes steer him.
// Without a row in the sheet of employees he has no figure, and all that needs one is passed over.
#pragma once
#include "canvas/skeleton.h"
#include "engine/object.h"
#include "town/units/direction.h"

class vqLayerChatBubble;
class vqMapLayer;
class vqNpcAi;
class vqSpineSprite;
struct vqGameDataUnit;
namespace canvas {
class Text;
}

class vqMapUnit : public vqObject {
public:
    using Tile = CVector2<int>;
    using Place = CVector2<float>;
    using Tiles = std::span<const CVector2<float>>; // as scripts name them; fractions are cut
    static constexpr int objectType = 256;

    vqMapUnit();                              // joins the units of the town
    void initUnit(std::string_view objectId); // the index of his row, as text; he is a child of the town's map already
    void leave() override;                    // with his bubble and his legs
    void update(float dt) override;           // by the registry

    const std::string& getObjectId() const { return m_objectId; }
    vqNpcAi* getNpcAi() const { return m_ai; }
    Tile getTilePos() const { return m_tile; }
    void setPos(const Place& pos) override; // a seat moves the figure away from it
    int getZOrder();

    bool isTouched(Place point) const;
    void doTouchAction();

    // --- looks ---
    void updateSprite();
    void setSkin(std::string_view skin);
    // An empty state and a direction of 0 keep what he has.
    void setSpriteState(std::string_view state, int direction, std::string_view suffix);
    const std::string& getSpriteState() const { return m_state; }
    static std::string getSpriteState(std::string_view state, int direction, std::string_view suffix); // the figure's
    void setSpriteAlpha(float alpha);
    void setAnimationRatio(float ratio);
    // He takes that building's light and stays above it; "": that of the ground again.
    void setForceUnitExistLayerByLayerId(std::string_view decoLayerId);

    // --- sitting ---
    bool isSitMode() const;
    Place getRelativePosAtSitMode(Tile tile) const;
    void removeSpriteForWork();
    static canvas::Parts getBottomSlotAttachmentStringList(); // the legs, seen from behind

    // --- bubbles: a new one takes the place of the old one ---
    void showTalkBubble(std::string_view text, float seconds);
    void showChatBubble(std::string_view text, float seconds); // a thought
    void removeTalk();

    // --- walks, in map_unit_walk.cpp. The scripts hear of a walk that ends or is cancelled, not of one replaced. ---
    // Along the ways, or straight where there is none. `timeOrSpeed`: seconds for all of it, or pixels a second.
    void setWaypoint(Tiles tiles, float timeOrSpeed, int endDirection, std::string_view endState, bool useSpeed);
    void setMoveByPath(Tiles tiles, float timeOrSpeed, int endDirection, std::string_view endState, bool useSpeed);
    void setMoveTo(Place fromTile, Place toTile, float seconds, int direction, std::string_view state);
    bool isEndWaypointMove() const { return !m_walking; }
    bool isEndMoveByPath() const { return !m_walking; }
    bool isEndMoveTo() const { return !m_movingTo; }
    void cancelAllAction();
    void forcePassTime(int gameMinutes); // a day at most

protected:
    void paint(canvas::Painter&) override;
    canvas::Rect ink() const override;

private:
    const vqGameDataUnit* row() const;
    canvas::Ptr<vqSpineSprite> makeFigure(const vqGameDataUnit& row);
    template<class F> void eachFigure(F&& change); // the body, and the legs when they are on their own
    void playState();
    void applyAnimationRatio();
    void updateCharacgterColorByRegion();
    void updateObjectAtSitMode(Tile tile);
    void standUp();
    void updateSitMode();
    vqLayerChatBubble& newBubble();
    void updateTalk();

    void startWalk(std::span<const Tile> tiles, float timeOrSpeed, int endDirection, std::string_view endState,
                   bool useSpeed);
    void setWayPoint(size_t index);
    void endWayPoint();
    void tellArrival(bool cancelled) const;
    bool updateMove(float dt, bool useSpeed); // true: he is at the end of this leg
    void updateMoveTo(float dt);

    std::string m_objectId, m_state, m_suffix, m_skin;
    int m_direction = 0;
    bool m_flipped = false;
    float m_alpha = 1, m_animationRatio = 1;
    canvas::Weak<vqSpineSprite> m_figure, m_legs; // the legs and the bubble are children of the map
    canvas::Weak<vqLayerChatBubble> m_bubble;
    canvas::Weak<canvas::Node> m_shadow;
    canvas::Weak<canvas::Text> m_debugLabel;
    vqNpcAi* m_ai = nullptr;

    Place m_place, m_sitOffset;
    Tile m_tile, m_lastSitTile{-1, -1};
    std::optional<int> m_seatedZOrder;
    const vqMapLayer* m_lightLayer = nullptr;
    const vqMapLayer* m_baseLayer = nullptr; // he stays above its tile m_baseTile
    Tile m_baseTile;

    std::vector<Place> m_waypoints;
    size_t m_waypoint = 0; // where the present leg begins
    Place m_legStart, m_legEnd, m_walkPlace;
    int m_pathLength = 0, m_endDirection = 0;
    float m_timeOrSpeed = 0;
    std::string m_endState;
    bool m_walking = false, m_useSpeed = false, m_movingTo = false;
};
