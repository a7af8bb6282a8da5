/*
 * Passes the animated reel times and the shine position to the image's material in each late
 * update while the reels are switched on.
 */
#include "client/features/offers/deal_button_reel_animation_view.h"

#include "engine/scene/game_object.h"
#include "engine/ui/image.h"

namespace qs::offers {

// Takes a copy of the image's material, because others may share that.
void DealButtonReelAnimationView::OnEnabled() {
  auto* image = Owner().Get<Image>();
  // A material that is already set is kept, so enabling the object again makes no second copy.
  if (Mat || !image) return;
  image->OwnMaterial();
  Mat = image->SharedMaterial();
}

void DealButtonReelAnimationView::OnLateUpdate() {
  if (!_canUpdateReels || !Mat) return;
  Mat->Set(ReelTime1, *ReelTime);
  Mat->Set(Time01, *ReelTime01);
  Mat->Set(Time02, *ReelTime02);
  Mat->Set(Time03, *ReelTime03);
  Mat->Set(Time04, *ReelTime04);
  Mat->Set(Time05, *ReelTime05);
  Mat->Set(PosX, *ShinePosX);
}

// Only the five single reels go back to their resting time; ReelTime and ShinePosX keep their
// values.
void DealButtonReelAnimationView::OnDisabled() {
  for (Setting<float>* each : {&ReelTime01, &ReelTime02, &ReelTime03, &ReelTime04, &ReelTime05}) {
    *each = DefaultReelTimeValue;
  }
}

}  // namespace qs::offers
