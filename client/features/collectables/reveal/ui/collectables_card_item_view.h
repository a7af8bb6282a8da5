#pragma once

#include <memory>
#include <optional>

#include "base/container.h"
#include "base/task.h"
#include "client/features/collectables/cards/collectables_album_set_type_sprite_configuration.h"
#include "client/gui/effects/components/wigglers.h"
#include "client/gui/views/base_view.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::collectables {

class ICollectablesSeasonalAssetsDownloadManager;
struct ItemStateUpdateWithAsset;

// A card on the table, face down until its box is open. It can be tapped once.
class CollectablesCardItemView final : public views::BaseView {
 public:
  Event<CollectablesCardItemView&> OnClicked;

  Ref<GameObject> AssetContainer{"_assetContainer"};
  Setting<float> MinimumTimeToWait{"_minimumTimeToWait", 0.8f};  // from the tap until the card turns
  Ref<Text> Amount{"_amount"};
  Ref<Button> CardButton{"_button"};
  Asset<CollectablesAlbumSetTypeSpriteConfiguration> SetTypeSprites{"_spriteConfiguration"};
  Ref<Image> Background{"_background"};
  Ref<Image> ShineImage{"_shineImage"};
  Ref<Animator> CardAnimator{"_animator"};
  Ref<effects::Wiggler> CardWiggler{"_wiggler"};
  Ref<Image> JackpotImage{"_jackpotImage"};
  Ref<GameObject> NormalFront{"_normalFront"};
  Ref<GameObject> JackpotFront{"_jackpotFront"};
  RefList<GameObject> JackpotLetters{"_jackpotLetters"};
  Ref<GameObject> PrestigeBadge{"_prestigeBadge"};

  // Completes when the card is face up.
  Task<> Reveal(std::shared_ptr<const ItemStateUpdateWithAsset> card);
  bool IsRevealed() const { return _isRevealed; }

 private:
  void OnCreated() override;
  void OnTapped();
  void ShowCard(const ItemStateUpdateWithAsset& card);
  void ShowLetter(int index);

  ICollectablesSeasonalAssetsDownloadManager& _assets = Inject<ICollectablesSeasonalAssetsDownloadManager>();
  std::optional<Task<>> _minimumWait;  // empty until the tap
  bool _isRevealed = false;
};

}  // namespace qs::collectables
