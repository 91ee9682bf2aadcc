#pragma once
#include "canvas/ref.h"

namespace platform {

class Desk;
class Sheet;

// An account that exists on this machine alone. The setting `sign_in`: ask (once; then it is remembered), accept,
// refuse. The setting `account` takes the place of its id.
class Account {
public:
    using Answer = std::function<void(bool signedIn)>;
    using Question = canvas::Ptr<Sheet> (*)(Answer);
    Account(Desk& desk, std::string name, Question question)
        : m_desk(desk)
        , m_name(std::move(name))
        , m_question(question) {}

    enum class Manner { Ask, Silent }; // silent: where it would have to ask, it fails
    void signIn(Manner, Answer);       // dropped while another one is under way: that one's answer serves both
    void signOut();                    // the next sign-in asks again, and leads to the same account
    bool isSignedIn() const { return m_isSignedIn; }
    std::string id() const; // "" while nobody is signed in

private:
    std::string consentFile() const { return m_name + ".agreed"; }
    Desk& m_desk;
    std::string m_name;
    Question m_question;
    bool m_isSigningIn = false, m_isSignedIn = false;
};
}
