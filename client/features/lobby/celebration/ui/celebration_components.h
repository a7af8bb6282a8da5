/*
 * Declares a sub view per decorated place of the lobby. The shared base holds the placeholder and
 * the injected download manager and asks FindDecoration for the template, which the three
 * subclasses answer.
 */
#pragma once

#include <memory>

#include "client/gui/views/behaviour_factory.h"
#include "client/gui/views/sub_view.h"
#include "engine/scene/fields.h"

namespace qs::lobby {

class CelebrationAssetsDownloadManager;

// A place for a decoration. It stays empty if there is no celebration.
class CelebrationComponent : public views::SubView {
 public:
  Ref<GameObject> Placeholder{"_placeholder"};

  // Looks once; a bundle that finishes loading later does not appear in a view that is already
  // initialized.
  void Initialize() override;

 private:
  // May return null, and Initialize then leaves the placeholder as it is.
  virtual std::shared_ptr<GameObject> FindDecoration(const CelebrationAssetsDownloadManager& assets) const = 0;

  views::Injected<CelebrationAssetsDownloadManager> _assets;
};

class CelebrationLobbyComponent final : public CelebrationComponent {
  std::shared_ptr<GameObject> FindDecoration(const CelebrationAssetsDownloadManager& assets) const override;
};

class CelebrationTopBarComponent final : public CelebrationComponent {
  std::shared_ptr<GameObject> FindDecoration(const CelebrationAssetsDownloadManager& assets) const override;
};

class CelebrationBottomBarComponent final : public CelebrationComponent {
  std::shared_ptr<GameObject> FindDecoration(const CelebrationAssetsDownloadManager& assets) const override;
};

}  // namespace qs::lobby
