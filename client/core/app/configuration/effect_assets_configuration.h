/*
 * A data asset with one optional template, which code reaches through a typed field.
 */
#pragma once

#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::app {

class EffectAssetsConfiguration final : public DataAsset {
 public:
  TemplateRef<GameObject> ZarnelStrikeAnimation{"ZarnelStrikeAnimation", Presence::Optional};
};

}  // namespace qs::app
