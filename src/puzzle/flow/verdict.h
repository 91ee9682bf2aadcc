#pragma once

namespace puzzle {
struct Board;
struct Stage;

// Whether the stage goes on. It is asked only while the board rests, so the last move may still win by its cascades.
class Verdict {
public:
    enum Is { Open, Clear, OutOfMoves };
    Is ask(const Board& board, float dt); // Clear or OutOfMoves: this time it was decided
    bool isClear() const { return m_last == Clear; }
    bool isOpen() const { return m_last == Open; }
    void reopen() { m_last = Open; } // more moves were bought

private:
    void noteClear(const Stage& stage);
    void noteFailure(const Board& board);
    float m_in = 0.5f;
    Is m_last = Open;
};
}
