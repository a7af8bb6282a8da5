/*
 * Couples the badge card's template parts with the object that drives them. Open supplies the list
 * that ShowBadge reads, so it has to come before any paging; Close only hides the card and keeps
 * the list and index.
 */
#pragma once

#include <memory>
#include <vector>

#include "api/shared/forward.h"
#include "base/event.h"
#include "client/gui/widgets/downloadable_image.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/button.h"

namespace qs::assets {
class ITextureDownloadModel;
}

namespace qs::account {

using BadgeList = std::vector<std::shared_ptr<api::shared::IBadge>>;

// The parts of the card that shows one badge.
class BadgeInfoProperties final : public Component {
 public:
  Ref<Button> NextButton{"NextButton"};
  Ref<Button> PrevButton{"PrevButton"};
  Ref<Button> CloseButton{"CloseButton"};
  Ref<widgets::DownloadableImage> BadgeImage{"BadgeImage"};
  Ref<widgets::Localizable> NameText{"NameText"};
  Ref<widgets::Localizable> DescriptionText{"DescriptionText"};
  Ref<widgets::Localizable> DateText{"DateText"};
};

// Leafs through the badges of one season. The card is hidden at first.
class BadgeInfoView final : public Object {
 public:
  BadgeInfoView(BadgeInfoProperties& parts, assets::ITextureDownloadModel& textures);

  Event<> BadgeOpened;

  void Open(std::shared_ptr<const BadgeList> badges, std::size_t index);

 private:
  void ShowBadge(std::size_t index);
  void Close() { _parts->Owner().SetActive(false); }

  const Handle<BadgeInfoProperties> _parts;
  // Held by reference, so the texture model must outlive this view.
  assets::ITextureDownloadModel& _textures;
  // Shared with the click handlers that pass it to Open; null until the first Open.
  std::shared_ptr<const BadgeList> _badges;
  std::size_t _index = 0;
};

}  // namespace qs::account
