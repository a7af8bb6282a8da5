/*
 * Registers sample payloads for eight tutorial popup views, each pairing a view definition with
 * the event that the popup explains.
 */
#include "client/features/tutorials/tutorial_configuration.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::tutorials {
namespace {

using views::TutorialViewDefinitions;

// The payload is built when the returned function runs, after this call has ended, so event is
// captured by value. Each run makes a fresh configuration.
views::ViewSample Explains(TutorialEvent event) {
  return {.Payload = [event] {
    const auto configuration = std::make_shared<TutorialConfiguration>();
    configuration->Event = event;
    return views::Payload(CreateTutorialViewPayload{.Configuration = configuration, .TutorialEvent = event});
  }};
}

}  // namespace

// The array exists for its initializers, which make the Add calls. NeedCoins goes with OutOfCoins
// and NeedCoinsSocialSignin with BonusReady, so one name can't be derived from the other.
const bool kPopupSamples[] = {
    views::ViewSample::Add(TutorialViewDefinitions::WelcomeToGame, Explains(TutorialEvent::ShowWelcomeToGamePopup)),
    views::ViewSample::Add(TutorialViewDefinitions::LetsSpin, Explains(TutorialEvent::LetsSpin)),
    views::ViewSample::Add(TutorialViewDefinitions::HoldAndSpinBonus, Explains(TutorialEvent::HoldAndSpinBonus)),
    views::ViewSample::Add(TutorialViewDefinitions::ZarnelReward, Explains(TutorialEvent::ZarnelReward)),
    views::ViewSample::Add(TutorialViewDefinitions::LiveOps, Explains(TutorialEvent::LiveOps)),
    views::ViewSample::Add(TutorialViewDefinitions::BetUp, Explains(TutorialEvent::BetUp)),
    views::ViewSample::Add(TutorialViewDefinitions::NeedCoins, Explains(TutorialEvent::OutOfCoins)),
    views::ViewSample::Add(TutorialViewDefinitions::NeedCoinsSocialSignin, Explains(TutorialEvent::BonusReady)),
};

}  // namespace qs::tutorials
