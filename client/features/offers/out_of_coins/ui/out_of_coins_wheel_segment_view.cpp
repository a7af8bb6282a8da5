#include "client/features/offers/out_of_coins/ui/out_of_coins_wheel_segment_view.h"

#include "api/games/records.h"

namespace qs::offers {

void OutOfCoinsWheelSegmentView::ConfigureSegment(OutOfCoinsWheelSegmentType type) {
  using Type = OutOfCoinsWheelSegmentType;
  Jackpot->Owner().SetActive(type == Type::Jackpot);
  Token->SetActive(type == Type::Token);
  Respin->SetActive(type == Type::Respin);
  GameName->Owner().SetActive(false);
  if (type == Type::None) SegmentAnimator->SetTrigger(SegmentSwitch);
  if (type == Type::Games) SegmentAnimator->SetTrigger(SegmentSwitchBack);
}

void OutOfCoinsWheelSegmentView::SetGameName(const api::games::IGameData& game) {
  GameName->SetText(game.ProviderData->PublicName);
  GameName->Owner().SetActive(true);
}

}  // namespace qs::offers
