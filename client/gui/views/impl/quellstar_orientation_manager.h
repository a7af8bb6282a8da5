/*
 * Keeps the screen's orientation in step with the game and the open views. Entering or leaving a
 * game sets the game flag, opening or closing a view sets its layer's mark, and
 * TryChangingOrientation then turns the device if ShouldBePortrait differs from its current state.
 * SetOrientationOnAppStart has to run first, because it fills the list of layers and SetLayer
 * throws for a layer that is not in it.
 */
#pragma once

#include <string>
#include <vector>

#include "base/container.h"
#include "client/gui/views/orientation_manager.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"

namespace qs::app {
class IUIStateModel;
}
namespace qs::device {
class IOrientationManager;
}
namespace qs::widgets {
class ICanvasScalerManager;
}

namespace qs::views {

class IOrientationPromptManager;
class IViewManager;

// The screen is in landscape, except in a portrait game while no view needs landscape. While the screen rotates, the
// player sees a prompt and input is blocked.
class QuellstarOrientationManager final : public Object, public IQuellstarOrientationManager {
 public:
  bool IsPortrait() const override;
  bool IsInPortraitGame() const override { return _isInPortraitGame; }

  Task<> EnterGame(bool isPortrait, CancellationToken token) override;
  Task<> ExitGame(CancellationToken token) override;
  Task<> OpenView(std::shared_ptr<const ViewDefinition> view, CancellationToken token) override;
  // Turns the screen only in a portrait game; otherwise it just clears the layer's mark.
  Task<> CloseView(std::string layerId, CancellationToken token) override;
  // The screen keeps its orientation until a later call compares it again, which suits a view that
  // closes just before another opens.
  void CloseViewWithoutOrientationChange(const std::string& layerId) override { SetLayer(layerId, false); }
  Task<> SetOrientationOnAppStart(CancellationToken token) override;

 private:
  struct Layer {
    std::string LayerId;
    bool ForcesLandscape = false;
  };

  bool ShouldBePortrait() const { return _isInPortraitGame && !_overrideLandscape; }
  // Recomputes _overrideLandscape from all layers, so if two layers force landscape and one is
  // cleared, landscape stays forced.
  void SetLayer(const std::string& layerId, bool forcesLandscape);
  Task<> TryChangingOrientation(CancellationToken token);
  void BeginTurn();
  void EndTurn();
  Task<> Restore();

  device::IOrientationManager& _orientationManager = Inject<device::IOrientationManager>();
  IOrientationPromptManager& _orientationPromptManager = Inject<IOrientationPromptManager>();
  IViewManager& _viewManager = Inject<IViewManager>();
  widgets::ICanvasScalerManager& _canvasScalerManager = Inject<widgets::ICanvasScalerManager>();
  app::IUIStateModel& _uiStateModel = Inject<app::IUIStateModel>();
  InputSystem& _eventSystem = Engine::Current().Get<InputSystem>();

  bool _isInPortraitGame = false;
  // EnterGame sets this directly, without touching the layers' marks; the value holds until the
  // next SetLayer.
  bool _overrideLandscape = false;
  // Turns can overlap. With two in progress, the first to end lowers this to 1 and leaves the
  // prompt up and input off; the second reaches 0 and restores both.
  int _orientationChangesInProgress = 0;
  std::vector<Layer> _overrideLandscapeLayers;  // one per layer, filled when the client starts
};

}  // namespace qs::views
