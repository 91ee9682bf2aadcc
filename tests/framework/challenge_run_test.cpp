// What is left of a run of the challenge, and for whom, whatever ended its stage.
#include "framework/challenge.h"
#include "net/network.h"
#include "progress/game_progress.h"
#include "support/game_fixture.h"
#include <gtest/gtest.h>
#include <random>

namespace {
using framework::ChallengeRun;
using enum ChallengeRun::Waiting;

struct Season : Game {
    ChallengeRun& run = game.challenge().run;
    Season() {
        game.resetGameData();
        save.initGame();
        logIn("1");
        set(4);
    }
    void logIn(const char* user) {
        player().userId = user;
        player().currentStage = 1088;
    }
    void set(int season) {
        player().gameEventDataList = {
            {.eventIndex = framework::Challenge::event, .expireSeconds = 5000, .season = season}};
    }
    void restart() { // as after a kill: nothing is told to anybody
        pilot.steps(1);
        game.challenge() = {};
    }
    void makeMoves(int count) {
        for (int i = 0; i < count; ++i)
            run.makeMove();
    }
    void play(ChallengeRun::Price price, int moves) { // and goes
        run.start(price);
        makeMoves(moves);
        run.leave();
    }
};
}

TEST(ChallengeRun, waitsForItsPlayerInItsSeason) {
    struct Case {
        const char* what;
        void (*happens)(Season&);
        ChallengeRun::Waiting waiting;
        int movesLeft, points;
    };
    const Case cases[] = {
        {"a free start can be had again", [](Season& s) { s.run.start(ChallengeRun::Free); }, Nothing, 180, 0},
        {"a paid one waits", [](Season& s) { s.run.start(ChallengeRun::Coins); }, PaidStart, 180, 0},
        {"moves are gone with those of the board",
         [](Season& s) {
             s.run.start(ChallengeRun::Free);
             s.makeMoves(100);
             s.run.addPoints(700);
         },
         BegunRun, 80, 700},
        {"a win with gifts may leave as many moves as there were",
         [](Season& s) {
             s.run.start(ChallengeRun::Free);
             s.run.giveMoves(3);
             s.makeMoves(3);
             s.run.winStage(250);
         },
         BegunRun, 180, 250},
        {"with the last move it is over",
         [](Season& s) {
             s.run.start(ChallengeRun::Coins);
             s.makeMoves(180);
         },
         Nothing, 0, 0},
        {"the next player has none",
         [](Season& s) {
             s.play(ChallengeRun::Coins, 1);
             s.logIn("2");
         },
         Nothing, 0, 0},
        {"and doesn't take that of the first",
         [](Season& s) {
             s.play(ChallengeRun::Video, 9);
             s.logIn("2");
             s.play(ChallengeRun::Coins, 0);
             s.logIn("1");
         },
         BegunRun, 171, 0},
        {"the next season has nothing of it",
         [](Season& s) {
             s.play(ChallengeRun::Coins, 1);
             s.run.addPoints(700);
             s.set(5);
         },
         Nothing, 0, 0},
        {"but what was paid and not played",
         [](Season& s) {
             s.play(ChallengeRun::Coins, 0);
             s.set(5);
         },
         PaidStart, 180, 0},
        {"a clock that showed another season for a while takes nothing",
         [](Season& s) {
             s.play(ChallengeRun::Coins, 80);
             s.set(104);
             s.run.waiting();
             s.restart();
             s.set(4);
         },
         BegunRun, 100, 0},
        {"nor does a run that was played in that one",
         [](Season& s) {
             s.play(ChallengeRun::Coins, 80);
             for (const int other : {5, 1}) {
                 s.set(other);
                 s.play(ChallengeRun::Free, 9);
             }
             s.set(4);
         },
         BegunRun, 100, 0},
        {"a save from before runs had a file",
         [](Season&) {
             player().challengeCurrentTurn = 63;
             player().challengeCurrentScore = 20'980;
             player().challengeCurrentLevel = 1030;
         },
         BegunRun, 63, 20'980},
        {"and one whose season is over",
         [](Season&) {
             player().challengeCurrentTurn = 63;
             player().challengeSeasonEnds = 1;
         },
         Nothing, 0, 0},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        Season season;
        one.happens(season);
        season.restart();
        EXPECT_EQ(season.run.waiting(), one.waiting);
        EXPECT_EQ(season.run.movesLeft(), one.movesLeft);
        EXPECT_EQ(season.run.points(), one.points);
    }
}

// The town asks in each step.
TEST(ChallengeRun, tellsItsPointsOnceAndAgainWhenTheClockIsRight) {
    Season s;
    int told = 0;
    vqNetwork::the().onRequest = [&](net::Request request, const canvas::Json&) {
        told += request == net::Request::Ranking;
    };
    const auto tellFor = [&](int steps) {
        while (steps-- > 0)
            s.run.reportNews();
        return std::exchange(told, 0);
    };
    s.play(ChallengeRun::Free, 1);
    s.run.addPoints(700);
    player().gameEventDataList[0].expireSeconds = 0;
    EXPECT_EQ(tellFor(100), 1) << "the season is over, or so it seems";
    s.set(4);
    EXPECT_EQ(tellFor(100), 1);
}

TEST(ChallengeRun, noTrickBringsMoreMovesThanItsWinsDo) {
    constexpr int mostGiven = 6;
    Season season;
    ChallengeRun& run = season.run;
    std::minstd_rand chance(7);
    for (int round = 0; round < 8; ++round) {
        run.start(ChallengeRun::Free);
        int made = 0, wins = 0;
        while (run.movesLeft() > 0) {
            switch (chance() % 8) {
            case 0: run.giveMoves(int(3 + chance() % 4)); break;
            case 1:
                run.leave();
                run.goOn();
                break;
            case 2:
                if (chance() % 10 == 0)
                    season.restart();
                run.goOn();
                break;
            case 3: run.changeStage(int(1021 + chance() % 4)); break;
            case 4:
                if (chance() % 20 == 0) {
                    run.winStage(1);
                    run.goOn();
                    ++wins;
                }
                break;
            default: run.makeMove(); ++made;
            }
            ASSERT_LE(made + run.movesLeft(), ChallengeRun::wholePool + mostGiven * (wins + 1));
        }
    }
}

TEST(ChallengeRun, aStageLiesTheSameUntilAMoveIsMade) {
    Season season;
    season.run.start(ChallengeRun::Free);
    const auto lies = [&] { return std::pair(season.run.stage(), season.run.deal()); };
    const auto first = lies();
    season.restart();
    season.run.goOn();
    EXPECT_EQ(lies(), first);
    season.run.makeMove();
    EXPECT_EQ(season.run.stage(), first.first);
    EXPECT_NE(season.run.deal(), first.second);
}
