/*
 * Creates the icon that flies for a payload, by looking up a type in a configuration of templates.
 * Both factories search through CreateIcon; they differ in the key they use and in what they set
 * on the new icon. Static initialization also sets up configurations in which one icon serves
 * every type.
 */
#include "client/features/fly_ins/impl/collection_animation_factory.h"

#include "api/shared/records.h"
#include "base/log/log.h"
#include "client/core/app/configuration/icon_type_configuration.h"
#include "client/features/fly_ins/collection_animation_component.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/fly_ins/uncollected_orb_fly_to_position.h"
#include "client/features/rewards/packs/reward_pack_view.h"
#include "client/gui/widgets/downloadable_image.h"
#include "engine/assets/grown.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::effects {
namespace {

// Without content, one icon is used for every type.
template <class Icon, class T>
bool GrowIcons(T last) {
  return FinishSkeleton<app::BaseIconTypeConfiguration<T>>([last](app::BaseIconTypeConfiguration<T>& icons) {
    const auto icon = GrowTemplate<Icon>();
    icons.TypeToTemplateMap.Clear();
    // The bound is inclusive: with a last value of 2, links are added for 0, 1 and 2. A type above
    // `last` gets no link, so a new highest enumerator must be passed to GrowIcons.
    for (int each = 0; each <= static_cast<int>(last); ++each) {
      auto& link = icons.TypeToTemplateMap.Add();
      link.Type = static_cast<T>(each);
      link.Template.Set(icon);
    }
  });
}
// Nothing reads this constant; it exists so that its initializer runs at start-up.
[[maybe_unused]] const bool kHaveSkeletons =
    GrowIcons<CollectionAnimationComponent>(CollectionItemType::SpecialShards) &&
    GrowIcons<UncollectedOrbFlyToPosition>(api::shared::RewardSourceType::ZarnelMilestonePrevSeason);

// Creates the first icon of the type that has a Flight component. It starts at the depth of its parent.
template <class Flight, class T>
Flight* CreateIcon(const app::BaseIconTypeConfiguration<T>& icons, T type, std::optional<Vector3> from,
                   GameObject& parent) {
  for (const auto& each : icons.TypeToTemplateMap) {
    // The template is checked before Create, so an unsuitable link leaves no object on the canvas,
    // and the search goes on to later links of the same type.
    if (*each->Type != type || !each->Template || !each->Template.Original().template Get<Flight>()) continue;
    GameObject& icon = each->Template.Create(&parent);
    const Vector3 middle = parent.Rect().Position(), start = from.value_or(middle);
    // With a start of {3, 4, 9} and a parent at {0, 0, 5}, the icon appears at {3, 4, 5}. Without
    // a start it appears at {0, 0, 5}.
    icon.Rect().SetPosition({start.X, start.Y, middle.Z});
    return icon.Get<Flight>();
  }
  Log::Warn(&icons, "There is no icon for {0}", type);
  return nullptr;
}

}  // namespace

IAnimateToPosition* CollectionItemTypeAnimationFactory::GetFlyThroughItem(const CollectionAnimationPayload& payload,
                                                                          GameObject& parent) const {
  auto* icon = CreateIcon<IAnimateToPosition>(*_icons, payload.CollectionItemType, payload.From, parent);
  const auto* pictured = dynamic_cast<const CollectionWithTextureAnimationPayload*>(&payload);
  // Only a badge that brings its own texture goes further. Other icons keep the picture of their
  // template, and a missing icon is returned as null.
  if (!icon || !pictured || payload.CollectionItemType != CollectionItemType::Badge) return icon;
  if (auto* image = icon->SceneObject().Get<widgets::DownloadableImage>()) image->SetCachedTexture(pictured->Texture);
  return icon;
}

IAnimateToPosition* CollectionSourceTypeAnimationFactory::GetFlyThroughItem(const CollectionAnimationPayload& payload,
                                                                            GameObject& parent) const {
  const auto* orb = dynamic_cast<const FlyingOrbCollectionAnimationPayload*>(&payload);
  // The lookup key exists only in the orb payload, so another payload counts as having no icon.
  if (!orb) return nullptr;
  auto* icon = CreateIcon<UncollectedOrbFlyToPosition>(*_icons, orb->RewardPackSourceType, orb->From, parent);
  if (!icon) return nullptr;
  if (auto* pack = icon->Owner().Get<rewards::RewardPackView>()) pack->SetReward(orb->RewardPackAssetId, 1);
  icon->Initialize();
  return icon;
}

}  // namespace qs::effects
