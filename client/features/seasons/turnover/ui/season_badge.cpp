/*
 * Keeps a season badge plain until it is highlighted: creation hides the glow and stops the
 * animator, which Highlight then starts.
 */
#include "client/features/seasons/turnover/ui/season_badge.h"

#include "base/log/log.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::seasons::SeasonBadge>;

namespace qs::seasons {

void SeasonBadge::OnCreated() {
  if (_highlight) {
    _highlight->SetActive(false);
  } else {
    Log::Error(this, "Highlight must be set on {0} ", Name());
  }
  _animator->SetEnabled(false);
}

void SeasonBadge::Highlight() {
  if (_highlight) _highlight->SetActive(!_highlight->IsActive());
  // Scales the present size: with the default of 1.1, a width of 100 becomes 110.
  Rect().SetSizeDelta(Rect().SizeDelta() * *_largeSizeMultiplier);
  _animator->SetEnabled(true);
}

}  // namespace qs::seasons
