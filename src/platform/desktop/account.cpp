#include "platform/desktop/account.h"
#include "canvas/app.h"
#include "engine/file.h"
#include "engine/settings.h"
#include "platform/desktop/desk.h"
#include "platform/desktop/sheet.h"

namespace platform {
namespace {
std::string chosenMode() {
    const std::string mode = engine::settings::text("sign_in");
    return !mode.empty() ? mode : canvas::app::isPiloted() ? "refuse" : "ask";
}
}

void Account::signIn(Manner manner, Answer answer) {
    if (std::exchange(m_isSigningIn, true))
        return;
    const auto end = [this, answer](bool agreed) {
        m_isSigningIn = false;
        m_isSignedIn = agreed;
        if (agreed && !vqFile::isExistFile(consentFile()))
            vqFile::createDummyFile(consentFile());
        answer(agreed);
    };
    m_desk.later([=, this] {
        const std::string mode = chosenMode();
        if (mode != "ask" || vqFile::isExistFile(consentFile()))
            end(mode != "refuse");
        else if (manner == Manner::Ask)
            m_desk.open(m_question(end));
        else
            end(false);
    });
}

void Account::signOut() {
    m_isSignedIn = false;
    vqFile::deleteFile(consentFile());
}

std::string Account::id() const {
    if (!m_isSignedIn)
        return "";
    const std::string chosen = engine::settings::text("account");
    return chosen.empty() ? ownId(m_name + ".id") : chosen;
}
}
