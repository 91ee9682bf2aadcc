// The two items that are used on a cell: the hammer breaks it, the buddy makes a special of it. Neither costs a move.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
void hammerFiring(Board& board, Spot at) {
    if (!hitLock(board, at) && board[at].state != State::Breaking)
        lightSpecial(board, at);
    if (!breakMatches(board))
        fallOrMatch(board);
}

void hitOnceMore(Board& board, Spot at) {
    Cell& cell = board[at];
    if (cell.bundleLevel > 1 && !cell.isLocked())
        --cell.bundleLevel;
    if (const Traits& traits = traitsOf(cell.block); traits.wear && traits.layers != 1) // the last is for the other hit
        traits.wear(board, at);
    hitLock(board, at);
}

void hammerOther(Board& board, Spot at) {
    if (board.stage.hasStrongHammer)
        hitOnceMore(board, at);
    if (!hitLock(board, at)) {
        if (isDocuments(board[at].block))
            hitObstacle(board, at, Cause::Blast);
        else
            board.events.tell(Event::Hit, 0, at);
        breakCell(board, at, {}, Cause::Blast);
    }
    breakWhatWasStruck(board);
}

void useHammer(Board& board, Spot at) {
    if (isFiring(board[at].block))
        hammerFiring(board, at);
    else if (board[at].block != Block::OffWork)
        hammerOther(board, at);
    ++board.tally.hammers;
    board.turn.isBeltWanted = false;
    board.turn.canFeedOffWork = board.turn.isApprovalWanted = true;
    board.events.hear(Sound::Hammer);
}

Block drawSpecial(Chance& chance) {
    struct Share {
        Block special;
        int of48;
    };
    constexpr Share shares[] = {{Block::Popcorn, 20},
                                {Block::RowRocket, 9},
                                {Block::ColumnRocket, 9},
                                {Block::ShootingStar, 7},
                                {Block::MirrorBall, 3}};
    const Share* share = shares;
    for (int drawn = chance.between(0, 47); drawn >= share->of48; ++share)
        drawn -= share->of48;
    return share->special;
}

void useBuddy(Board& board, Spot at) {
    const bool isLesson = board.lesson.phase != Lesson::None;
    enchant(board, at, isLesson ? Block::MirrorBall : drawSpecial(board.chance));
    ++board.tally.buddies;
    board.events.hear(Sound::Buddy);
    if (isLesson) {
        board.lesson.phase = Lesson::Waits;
        board.events.tell(Event::LessonDone);
    }
}

void act(Board& board) {
    const Item item = std::exchange(board.item, {});
    const bool isHammer = item.inHand == Item::Hammer;
    const Cell& cell = board[item.target];
    const bool isTarget = isHammer ? cell.state != State::SetOff : isColour(cell.block) && cell.state == State::AtRest;
    if (!isTarget) { // something else came first
        takeItem(board, item.inHand, item.isFree);
        return;
    }
    isHammer ? useHammer(board, item.target) : useBuddy(board, item.target);
    clearHint(board);
    board.events.tell(Event::ItemUsed, item.inHand, item.target);
    if (item.isFree)
        return;
    board.events.tell(Event::ItemSpent, item.inHand);
    count(board, isHammer ? QUEST_COUNT_USE_IN_GAME_ITEM_1 : QUEST_COUNT_USE_IN_GAME_ITEM_2);
}
}

void enchant(Board& board, Spot at, Block special) {
    putSpecial(board, at, special);
    board.events.tell(Event::Enchanted, int(board[at].block), at);
}

bool takeItem(Board& board, Item::Kind kind, bool isFree) {
    if (board.item.target)
        return false;
    board.item = {.inHand = kind, .isFree = isFree};
    return true;
}

Frame runItem(Board& board) {
    Item& item = board.item;
    if (!item.target)
        return Frame::GoesOn;
    const bool isHammer = item.inHand == Item::Hammer;
    item.age += oneStep;
    if (item.age < (isHammer ? hammerTime : buddyTime))
        return !isHammer && item.age > cutInSlideTime ? Frame::Ends : Frame::GoesOn;
    act(board);
    return Frame::GoesOn;
}
}
