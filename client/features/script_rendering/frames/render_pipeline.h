#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "base/callback.h"
#include "client/features/script_rendering/layer_part.h"

namespace qs::script_rendering {

class FrameData;
class MessageQueue;
class RenderList;
class TessalineFiles;
class TessalineObjects;
struct QvxCommHeader;

// Receives the page's frames and applies one per engine frame to the scene.
class RenderPipeline final : public LayerPart<RenderPipeline> {
 public:
  using ErrorHandler = Callback<const std::string&, bool>;  // the message, and whether it is fatal

  RenderPipeline();
  ~RenderPipeline() override;

  // Starts an empty queue; frames that still wait are dropped. A game with large pipes sends larger frames.
  void CreatePipes(bool largePipeSupport);
  // Stores a frame. If the queue is full then, the oldest frame is applied at once. A frame that is too large for the
  // queue is dropped.
  void AddFrameDataRaw(std::string_view message, const QvxCommHeader& header, bool diff);
  // Scene files to load or unload together with the next frame.
  void AddLoadAssetRequest(std::string assetName);
  void AddUnloadAssetRequest(std::string assetName);

  void AssignTessalineFiles(TessalineFiles* files);
  void AssignErrorCallback(ErrorHandler handler) { _errorHandler = std::move(handler); }

  void Dispose();

 private:
  void OnCreated() override;
  void OnUpdate(float seconds) override;

  void ApplyOldestFrame();
  void Apply(TessalineObjects& objects);
  void HandleLoadAssetRequest(const std::string& fileName);

  Handle<TessalineFiles> _tessalineFiles;
  ErrorHandler _errorHandler;
  std::shared_ptr<MessageQueue> _messageQueue;
  const std::unique_ptr<FrameData> _frameData;
  const std::unique_ptr<RenderList> _renderList;
  bool _isApplying = false;
  bool _awaitingFirstGraphicalRenderFrame = true;
};

}  // namespace qs::script_rendering
