/*
 * Runs the card that shows one badge at a time: Open takes a shared list and a start index, and
 * the arrow buttons step through that list by calling ShowBadge again. BadgeOpened is raised by
 * Open alone, so paging doesn't count as another opening.
 */
#include "client/features/account/profile/ui/badge_info_view.h"

#include <utility>

#include "api/shared/records.h"
#include "client/core/assets/texture_download_model.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::account::BadgeInfoProperties>;

namespace qs::account {

BadgeInfoView::BadgeInfoView(BadgeInfoProperties& parts, assets::ITextureDownloadModel& textures)
    : _parts(&parts), _textures(textures) {
  parts.NextButton->Clicked += {this, [this] { ShowBadge(_index + 1); }};
  // At index 0 the subtraction wraps to the largest size_t, which the range check in ShowBadge
  // turns away.
  parts.PrevButton->Clicked += {this, [this] { ShowBadge(_index - 1); }};
  parts.CloseButton->Clicked += {this, &BadgeInfoView::Close};
  Close();
}

void BadgeInfoView::Open(std::shared_ptr<const BadgeList> badges, std::size_t index) {
  _badges = std::move(badges);
  _parts->Owner().SetActive(true);
  ShowBadge(index);
  BadgeOpened();
}

void BadgeInfoView::ShowBadge(std::size_t index) {
  if (index >= _badges->size()) return;
  _index = index;
  const auto& badge = *_badges->at(index);
  _parts->BadgeImage->SetCachedTexture(_textures.GetCachedTexture(badge.Url));
  _parts->DescriptionText->TranslateOrShow(badge.Description);
  _parts->NameText->TranslateOrShow(badge.Name);
  _parts->DateText->Translate("");
  // With three badges, index 2 hides Next, since 3 < 3 is false.
  _parts->NextButton->Owner().SetActive(index + 1 < _badges->size());
  _parts->PrevButton->Owner().SetActive(index > 0);
}

}  // namespace qs::account
