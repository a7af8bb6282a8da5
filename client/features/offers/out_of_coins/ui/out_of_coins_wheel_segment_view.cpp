/*
 * Switches one wheel segment between its pictures by type, with animator triggers for the turn to
 * game names and back.
 */
#include "client/features/offers/out_of_coins/ui/out_of_coins_wheel_segment_view.h"

#include "api/games/records.h"

namespace qs::offers {

void OutOfCoinsWheelSegmentView::ConfigureSegment(OutOfCoinsWheelSegmentType type) {
  Jackpot->Owner().SetActive(type == OutOfCoinsWheelSegmentType::Jackpot);
  Token->SetActive(type == OutOfCoinsWheelSegmentType::Token);
  Respin->SetActive(type == OutOfCoinsWheelSegmentType::Respin);
  // Hides the name on every change of type, so SetGameName() must come after ConfigureSegment() or
  // the name stays hidden.
  GameName->Owner().SetActive(false);
  if (type == OutOfCoinsWheelSegmentType::None) SegmentAnimator->SetTrigger(SegmentSwitch);
  if (type == OutOfCoinsWheelSegmentType::Games) SegmentAnimator->SetTrigger(SegmentSwitchBack);
}

void OutOfCoinsWheelSegmentView::SetGameName(const api::games::IGameData& game) {
  GameName->SetText(game.ProviderData->PublicName);
  GameName->Owner().SetActive(true);
}

}  // namespace qs::offers
