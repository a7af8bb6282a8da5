#pragma once

#include <memory>

#include "base/cancellation.h"
#include "base/task.h"
#include "client/features/charms/parts/charm_platform_vfx_provider.h"
#include "client/features/charms/parts/template_charm_downloadable_element.h"
#include "engine/assets/asset_field.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::charms {

class CharmData;

// Presents a charm that the player did not own before, until he taps on.
class NewCharmPanelController final : public Component {
 public:
  static constexpr const char* CharmCharacterLayer = "Popup_Upper";

  Ref<Animator> PanelAnimator{"_animator"};
  Ref<Button> ContinueButton{"_continueButton"};
  Ref<GameObject> PlatformParent{"_platformParent"};
  Ref<TemplateCharmDownloadableElement> Character{"_characterDownloader"};
  Asset<CharmPlatformVfxProvider> Platforms{"_platformVfxProvider"};

  // Ends when the panel is closed.
  Task<> Show(const CharmData& charm, const std::shared_ptr<CharmCharacterAsset>& character, CancellationToken token);
  // Does nothing if it is closed.
  void Hide();

 private:
  void OnCreated() override;
  void OnHidden();

  Handle<GameObject> _platform;
};

}  // namespace qs::charms
