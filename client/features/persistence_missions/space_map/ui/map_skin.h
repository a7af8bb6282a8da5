#pragma once

#include "client/features/persistence_missions/persistence_template_provider.h"
#include "client/features/persistence_missions/space_map/ui/milestones_view.h"
#include "engine/assets/asset_field.h"
#include "engine/graphics/particle_renderer.h"
#include "engine/motion/tween.h"

namespace qs::persistence_missions {

// The ship that marks how far the player has come.
class PersistenceSpaceMapProgressIndicatorView final : public Component {
 public:
  Setting<float> AnimationSeconds{"_animationDuration"};
  Setting<float> Delay{"_delay"};
  Setting<Easing> Ease{"_animationEase"};

  // Puts the ship at the last completed milestone, or lets it travel there.
  void SetProgress(const ShipRoute& route, bool isTravelling);
};

struct PersistenceProgressMapTemplates {
  TemplateRef<PersistenceSpaceMapProgressIndicatorView> ProgressIndicator{"progressIndicator"};
  TemplateRef<GameObject> Background{"background"};
  Asset<Material> SectionParticlesMaterial{"sectionParticlesMaterial"};
};

class PersistenceProgressMapTemplateProvider final
    : public PersistenceTemplateProvider<PersistenceProgressMapTemplates> {};

// Gives each kind of map its own look.
class PersistenceMapSkinConfiguration final : public Component {
 public:
  Ref<GameObject> BackgroundParent{"_backgroundParent"};
  Ref<GameObject> ProgressIndicatorParent{"_progressIndicatorParent"};
  RefList<ParticleRenderer> SectionsParticleSystems{"_sectionsParticleSystems"};
  Asset<PersistenceProgressMapTemplateProvider> Templates{"_mapTemplateProvider"};

  void SetupSkinConfiguration(const missions::Mission& mission);
  PersistenceSpaceMapProgressIndicatorView& SetupProgressIndicator(const missions::Mission& mission);
};

}  // namespace qs::persistence_missions
