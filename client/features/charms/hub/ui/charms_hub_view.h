#pragma once

#include <memory>

#include "base/time.h"
#include "client/features/charms/parts/charm_platform_vfx_provider.h"
#include "client/features/charms/parts/template_charm_downloadable_element.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/base_display_timer.h"
#include "client/gui/widgets/segment_progress_bar.h"
#include "engine/graphics/material.h"

namespace qs::charms {

class CharmData;
enum class CharmStatusType;

// The player's charms. It shows the selected one on its platform; the other parts of the screen have presenters of
// their own.
class CharmsHubView final : public views::BaseClosableView {
 public:
  Ref<Button> ShardsButton{"_shardsButton"};
  Ref<GameObject> CooldownContainer{"_cooldownContainer"};
  Ref<widgets::BaseDisplayTimer> CooldownTimer{"_cooldownTimer"};
  Ref<TemplateCharmDownloadableElement> Character{"_characterDownloadableElement"};
  Ref<Button> AddNormalShardsButton{"_addNormalShardsButton"};
  Ref<Button> AddSpecialShardsButton{"_addSpecialShardsButton"};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};
  Ref<widgets::SegmentProgressBar> ChargeBar{"_charmPlatformSegmentProgressBar"};
  Asset<Material> CharmNotOwnedMaterial{"_charmNotOwnedMaterial"};
  Asset<CharmPlatformVfxProvider> PlatformVfx{"_platformVfxProvider"};
  Ref<GameObject> PlatformVfxParent{"_platformVfxParent"};

  void Initialize() override;

  // The progress and the status are those of the socket, which can hold another charm.
  void ShowCharm(std::shared_ptr<CharmData> charm, float chargeProgress, CharmStatusType status, bool isActive);
  void UpdateCurrentCharmState(float chargeProgress, CharmStatusType status);
  // Zero if the charm doesn't rest.
  void SetCooldownTimeLeft(TimeSpan timeLeft);

 private:
  void OnCharacterSpawned(CharmCharacter& character);

  std::shared_ptr<CharmData> _charm;
  bool _isActiveCharm = false;
  float _chargeProgress = 0;
  Handle<GameObject> _platform;
};

}  // namespace qs::charms
