#pragma once

#include <memory>

namespace qs {
class GameObject;
}
namespace qs::app {
class CollectionIconTypeConfiguration;
class CollectionSourceTypeConfiguration;
}  // namespace qs::app

namespace qs::effects {

struct CollectionAnimationPayload;
class IAnimateToPosition;

// Creates the icons that fly.
class CollectionAnimationFactory {
 public:
  virtual ~CollectionAnimationFactory() = default;
  // Logs and returns null if there is no icon for the payload.
  virtual IAnimateToPosition* GetFlyThroughItem(const CollectionAnimationPayload& payload,
                                                GameObject& parent) const = 0;
};

class CollectionItemTypeAnimationFactory final : public CollectionAnimationFactory {
 public:
  explicit CollectionItemTypeAnimationFactory(std::shared_ptr<app::CollectionIconTypeConfiguration> icons)
      : _icons(std::move(icons)) {}
  IAnimateToPosition* GetFlyThroughItem(const CollectionAnimationPayload& payload, GameObject& parent) const override;

 private:
  std::shared_ptr<app::CollectionIconTypeConfiguration> _icons;
};

// Creates orb icons, chosen by the source of the reward.
class CollectionSourceTypeAnimationFactory final : public CollectionAnimationFactory {
 public:
  explicit CollectionSourceTypeAnimationFactory(std::shared_ptr<app::CollectionSourceTypeConfiguration> icons)
      : _icons(std::move(icons)) {}
  IAnimateToPosition* GetFlyThroughItem(const CollectionAnimationPayload& payload, GameObject& parent) const override;

 private:
  std::shared_ptr<app::CollectionSourceTypeConfiguration> _icons;
};

}  // namespace qs::effects
