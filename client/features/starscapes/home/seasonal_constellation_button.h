#pragma once

#include <memory>

#include "client/features/starscapes/data/temporal_constellation.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"

namespace qs::starscapes {

// Shows how far the player is with the season's constellation. Without a constellation it is hidden.
class SeasonalConstellationButton final : public Component {
 public:
  Event<std::shared_ptr<Constellation>> ClickEvent;  // with the one that was given as a Constellation, or null

  void Init(std::shared_ptr<Constellation> constellation);                 // counts the planets themselves
  void Init(const std::shared_ptr<TemporalConstellation>& constellation);  // uses the counts of its stars
  void SetActiveExclamationMark(bool isActive) { _exclamationMark->SetActive(isActive); }

 private:
  void OnCreated() override;
  void Show(float progress);

  Ref<Button> _button{"_button"};
  Ref<widgets::BaseProgressBar> _baseProgressBar{"_baseProgressBar"};
  Ref<GameObject> _content{"_content"};
  Ref<GameObject> _exclamationMark{"_exclamationMark"};

  std::shared_ptr<Constellation> _constellation;
};

}  // namespace qs::starscapes
