#pragma once

#include "client/core/app/ui_state.h"
#include "client/features/tutorials/tutorial_event.h"
#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::tutorials {

// Tutorials that are completed together.
enum class TutorialCategory { Main, Minigame, Metagame, Collectables };

// The popup that may open after the player dismisses a tutorial.
enum class PopupType { None = 14, CollectablesHome = 22 };

// How one tutorial popup is shown.
struct TutorialConfiguration {
  Setting<TutorialEvent> Event{"Event"};
  Setting<TutorialCategory> Category{"Category"};
  TemplateRef<GameObject> Template{"Template", Presence::Optional};
  Setting<float> Delay{"Delay"};  // seconds
  Setting<app::UIState> CloseOnStateEnter{"CloseOnStateEnter"};
  Setting<app::UIState> CloseOnStateExit{"CloseOnStateExit"};
  Setting<PopupType> InvokeAfterClose{"InvokeAfterClose", PopupType::None};
  Setting<bool> CloseOnSubjectClick{"CloseOnSubjectClick"};
  Setting<bool> MarkPopupSeen{"MarkPopupSeen"};
};

class TutorialsTemplateConfiguration final : public DataAsset {
 public:
  RecordList<TutorialConfiguration> Configurations{"Configurations"};
};

}  // namespace qs::tutorials
