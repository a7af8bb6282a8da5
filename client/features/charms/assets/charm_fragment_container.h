#pragma once

#include "client/features/charms/assets/charm_asset_provider.h"
#include "engine/ui/image.h"

namespace qs::charms {

// The badge of a charm's type, with the charm's icon on it.
class CharmBadge final : public Component {
 public:
  Ref<Image> CharmIcon{"CharmIcon"};

  void SetupBadge(std::shared_ptr<const Sprite> icon) { CharmIcon->SetSprite(std::move(icon)); }
  Color BackgroundColor() const { return _background->Tint; }

 private:
  Ref<Image> _background{"_background"};
};

class CharmBadgeAsset final : public DataAsset {
 public:
  TemplateRef<charms::CharmBadge> CharmBadge{"CharmBadge"};
};

// The badges, by charm type.
class CharmsBadgeAssetProvider final : public CharmAssetProvider<CharmBadgeAsset> {};

// The frame of a fragment's picture.
class CharmFragmentContainer final : public Component {
 public:
  Ref<GameObject> BadgeParent{"BadgeParent"};
};

class CharmFragmentAsset final : public DataAsset {
 public:
  TemplateRef<charms::CharmFragmentContainer> CharmFragmentContainer{"CharmFragmentContainer"};

  // Creates the whole picture of a charm's fragments.
  charms::CharmFragmentContainer& Create(const CharmBadgeAsset& badge, std::shared_ptr<const Sprite> icon,
                                         GameObject* parent) const {
    auto& frame = CharmFragmentContainer.Create(parent);
    badge.CharmBadge.Create(&*frame.BadgeParent).SetupBadge(std::move(icon));
    return frame;
  }
};

// The frames, by rarity.
class CharmFragmentContainerAssetProvider final : public CharmAssetProvider<CharmFragmentAsset> {};

}  // namespace qs::charms
