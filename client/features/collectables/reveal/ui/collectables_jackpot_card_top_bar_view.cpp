/*
 * Shows one jackpot letter and plays its entrance.
 */
#include "client/features/collectables/reveal/ui/collectables_jackpot_card_top_bar_view.h"

#include "client/features/collectables/cards/jackpot_letters_view_helper.h"
#include "engine/waits.h"

namespace qs::collectables {

void CollectablesJackpotCardTopBarView::SetView(int letterIndex) {
  LetterImage->SetSprite(JackpotLettersViewHelper::GetJackpotLetterSpriteByIndex(_assets, letterIndex));
}

Task<> CollectablesJackpotCardTopBarView::PlayAnimation() {
  LetterAnimator->SetTrigger("in");
  // The wait lasts the configured time and does not listen to the animator, so AnimationTime must
  // cover the whole clip.
  co_await Delay(TimeSpan::FromSeconds(*AnimationTime), DestroyToken());
}

}  // namespace qs::collectables
