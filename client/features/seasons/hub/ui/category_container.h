#pragma once

#include <memory>

#include "client/core/utils/timing/timer.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace qs::seasons {

// The button of a tab of the seasons screen.
class CategoryContainer final : public Component {
 public:
  static constexpr float HideDelayTime = 5;  // in seconds

  Event<> OnClicked;

  Ref<GameObject> SelectedButton{"_fakeButton"};  // cannot be pressed
  Ref<GameObject> UnselectedButton{"_interactiveButton"};
  Ref<Button> TabButton{"_button"};
  Ref<GameObject> Footer{"_footer", Presence::Optional};  // is shown for a while after the tab is selected
  Ref<GameObject> Indicator{"_indicator", Presence::Optional};
  Ref<Image> IndicatorImage{"_indicatorImage", Presence::Optional};

  void SetSelected(bool isSelected);
  void SetIndicator(bool isShown);

 private:
  void OnCreated() override;
  void HideFooter();

  std::shared_ptr<utils::ITimer> _footerTimer;
};

}  // namespace qs::seasons
