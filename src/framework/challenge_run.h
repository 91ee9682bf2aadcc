// A run of the challenge: a chain of old stages out of one pool of moves, and the points that they bring. It is its
// player's own and of one season, and nothing else touches what is saved of it. A move counts when it is made, whatever
// ends the stage or the game afterwards.
#pragma once
#include "prelude.h"

class vqNetworkListener;

namespace framework {
class ChallengeRun {
public:
    static constexpr int wholePool = 180;
    ChallengeRun();

    int stage() const; // 0: it has to be drawn
    int movesLeft() const;
    int points() const;
    uint64_t deal() const; // its stage lies the same until a move is made

    bool isOn() const { return m_isOn; } // the player sees its popup or its stage
    bool isNextStageDue() const;         // he is on his way from one to the next
    bool isSeasonOver() const;
    enum Waiting { Nothing, PaidStart, BegunRun };
    Waiting waiting() const; // what he can go on with for nothing

    enum Price { Free, Coins, Video };
    void start(Price price); // with all moves; an older run is given up
    void goOn();
    void changeStage(int stage);
    void leave(); // what is left of it waits

    // More moves at the start of a stage, for an item or a video: once until a win, however often one begins.
    bool takesMoreMoves() const;
    void giveMoves(int count);
    void makeMove();
    void addPoints(int count);
    void winStage(int bonus);

    int report(vqNetworkListener* listener); // the number of the request
    void reportNews();                       // points that the server hasn't been told, or hasn't taken

    static constexpr const char* file = "run.vq";

private:
    struct Record;
    struct Records;
    Record* find() const; // null: none
    const Record& mine() const;
    Record& mine();
    void play(Record run);
    void keep() const;          // at once, as far as a killed game goes
    void keepAfterStep() const; // the same, for what changes many times in one
    void save() const;          // with all of his progress, for good

    int m_pointsToldLate = 0; // since this start, after the season's end: the server may not have taken them
    bool m_isOn = false;
    std::shared_ptr<Records> m_records;
};
}

int netSendChallengeScore(int score, int level, vqNetworkListener* listener, int season = 0); // a listener: busy circle
