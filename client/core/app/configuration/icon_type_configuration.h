/*
 * Pairs type values with fly-in icon templates. The base class holds the list of pairs for
 * whatever type it is given, and the two final classes only choose that type.
 */
#pragma once

#include "api/shared/forward.h"
#include "client/core/utils/collection_item_type.h"
#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::app {

template <class T>
struct BaseAnimationIconTemplateLink {
  Setting<T> Type{"Type"};
  TemplateRef<GameObject> Template{"Template", Presence::Optional};
};

// The fly-in icon for each kind of collected item.
template <class T>
class BaseIconTypeConfiguration : public DataAsset {
 public:
  // A list rather than a keyed map, so nothing here stops a type from appearing twice.
  RecordList<BaseAnimationIconTemplateLink<T>> TypeToTemplateMap{"TypeToTemplateMap"};
};

class CollectionIconTypeConfiguration final : public BaseIconTypeConfiguration<effects::CollectionItemType> {};
class CollectionSourceTypeConfiguration final : public BaseIconTypeConfiguration<api::shared::RewardSourceType> {};

}  // namespace qs::app
