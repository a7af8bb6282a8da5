#pragma once

#include <memory>

#include "client/features/starscapes/constellation/starscapes_constellation_view.h"
#include "client/features/starscapes/constellation/starscapes_constellation_view_extension.h"
#include "engine/motion/animator.h"
#include "engine/ui/text.h"

namespace qs::starscapes {

// Tells about the selected constellation, beside the sector's map.
class SectorSidePanel final : public Component {
 public:
  // The panel has moved in or out, and can be used again.
  Event<> InteractionResumed;

  bool IsOpen() const { return _isOpen; }
  void Open();  // if it is open, it only shows that its constellation has changed
  void Close();
  float Width() const { return _animator->Rect().Size().X; }

  void ShowLoading();
  void ShowConstellationLoading(const Constellation& constellation);
  void ShowLoadingError();
  void Show(const Constellation& constellation,
            const std::shared_ptr<StarscapesConstellationConfiguration>& configuration, ConstellationItemStatus status);

 private:
  void OnCreated() override;
  void ShowConstellationOrError(bool isError);

  Ref<Animator> _animator{"_animator"};
  Ref<Text> _name{"_name"};
  Ref<GameObject> _inProgressFooter{"_inProgressFooter"};
  Ref<GameObject> _completedFooter{"_completedFooter"};
  Ref<GameObject> _lockedFooter{"_lockedFooter"};
  Ref<GameObject> _hiddenRewardsHeader{"_hiddenRewardsHeader"};
  Ref<GameObject> _progressBarHeader{"_progressBarHeader"};
  Ref<GameObject> _currencyHeader{"_currencyHeader"};
  Ref<GameObject> _errorContainer{"_errorContainer"};
  Ref<StarscapesConstellationLoader> _constellationLoader{"_constellationLoader"};
  RefList<StarscapesConstellationViewExtension> _extensions{"_extensions"};
  bool _isOpen = false;
};

}  // namespace qs::starscapes
