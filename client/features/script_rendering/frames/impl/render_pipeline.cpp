/*
 * Queues the frames a page sends and applies them to the scene objects, normally one per update.
 * AddFrameDataRaw decodes a message into the write slot, ApplyOldestFrame has FrameData parse the
 * oldest slot, and Apply passes the commands on in a fixed order. CreatePipes has to come first,
 * since without a queue frames and requests are ignored. Calls out to the page or the error
 * handler can come back into this class, so several steps guard against a queue or file store that
 * changes in the middle of a frame.
 */
#include "client/features/script_rendering/frames/render_pipeline.h"

#include <span>

#include "base/format.h"
#include "base/scope_guard.h"
#include "client/features/script_rendering/bridge/callback_interface.h"
#include "client/features/script_rendering/files/tessaline_files.h"
#include "client/features/script_rendering/frames/impl/frame_data.h"
#include "client/features/script_rendering/frames/impl/message_queue.h"
#include "client/features/script_rendering/frames/impl/render_list.h"
#include "client/features/script_rendering/frames/string_payload_decoder.h"
#include "client/features/script_rendering/media/video_manager.h"
#include "client/features/script_rendering/objects/mask_manager.h"
#include "client/features/script_rendering/objects/tessaline_objects.h"
#include "engine/log/engine_log.h"

namespace qs::script_rendering {
namespace {

// The fourth waiting frame fills the queue and makes AddFrameDataRaw apply the oldest at once, so
// three stay behind.
constexpr int kMessageQueueSize = 4;
constexpr float kDepthStep = -0.02f;  // between neighbours in the draw order of a difference frame

void DropFrame(const char* reason) {
  WriteToEngineLog(LogKind::Error, Format("A frame of the script game is dropped: {0}", reason));
}

}  // namespace

RenderPipeline::RenderPipeline()
    : _frameData(std::make_unique<FrameData>()), _renderList(std::make_unique<RenderList>()) {}
// Defined here because unique_ptr needs the complete FrameData and RenderList to delete them.
RenderPipeline::~RenderPipeline() = default;

void RenderPipeline::OnCreated() { Register(); }

// Replaces an earlier queue along with the frames still waiting in it. A frame being applied
// notices the change through hasEnded.
void RenderPipeline::CreatePipes(bool largePipeSupport) {
  _messageQueue = std::make_shared<MessageQueue>(kMessageQueueSize, largePipeSupport);
}

void RenderPipeline::AddFrameDataRaw(std::string_view message, const QvxCommHeader& header, bool diff) {
  if (!_messageQueue) return;
  // Happens only if applying a frame makes the page send several at once.
  if (_messageQueue->AvailableWriteCapacity() == 0) return DropFrame("the queue is full");

  MessageQueue::Slot& slot = _messageQueue->WriteSlot();
  // cmp_greater compares signed counts with unsigned sizes by their true values, so a negative
  // count isn't taken for a huge one; the decoder then reads nothing for it. A frame dropped here
  // leaves the slot open, and the asset requests gathered in it go with the next frame.
  if (std::cmp_greater(header.NumUint32, slot.Uints.size()) || std::cmp_greater(header.NumFloat, slot.Floats.size())) {
    return DropFrame("it is too large");
  }
  std::size_t position = header.StartIndexUint32;
  slot.UintCount = StringPayloadDecoder::ConvertToUIntsOnePass(message, header.NumUint32, position, slot.Uints);
  ++position;  // past the comma between the runs
  slot.FloatCount = StringPayloadDecoder::ConvertToFloatsOnePass(message, header.NumFloat, position, slot.Floats);
  slot.Diff = diff;
  _messageQueue->CloseWrite();
  // While a frame is being applied, _frameData is in use, so a frame sent from within a callback
  // has to wait.
  if (_messageQueue->AvailableWriteCapacity() == 0 && !_isApplying) ApplyOldestFrame();
}

// The request joins the slot being filled, and so takes effect with the next frame that is
// completed.
void RenderPipeline::AddLoadAssetRequest(std::string assetName) {
  if (_messageQueue) _messageQueue->WriteSlot().LoadRequests.push_back(std::move(assetName));
}
void RenderPipeline::AddUnloadAssetRequest(std::string assetName) {
  if (_messageQueue) _messageQueue->WriteSlot().UnloadRequests.push_back(std::move(assetName));
}

void RenderPipeline::AssignTessalineFiles(TessalineFiles* files) { _tessalineFiles = files; }

void RenderPipeline::OnUpdate(float) {
  if (_messageQueue && _messageQueue->AvailableReadCapacity() > 0) ApplyOldestFrame();
}

void RenderPipeline::ApplyOldestFrame() {
  _isApplying = true;
  // Runs on every way out, also when Apply returns early, so the pooled commands go back and the
  // next frame starts with empty lists.
  const ScopeGuard end([this] {
    _frameData->Clear();
    _isApplying = false;
  });
  MessageQueue::Slot& slot = _messageQueue->ReadSlot();
  _frameData->Diff = slot.Diff;
  // Swapping hands over the texts without copying them.
  _frameData->UnloadAssetRequests.swap(slot.UnloadRequests);
  _frameData->LoadAssetRequests.swap(slot.LoadRequests);
  // Nothing writes to the slot before the frame is parsed, and after that the slot is not needed.
  _messageQueue->CloseRead();
  _frameData->Process(std::span(slot.Uints).first(slot.UintCount), std::span(slot.Floats).first(slot.FloatCount),
                      *_renderList);
  // The frame is parsed even without scene objects, so the draw order is up to date for later
  // difference frames.
  if (auto* objects = TessalineObjects::Instance()) Apply(*objects);
}

// hasEnded holds its own reference to the queue. This keeps the old queue alive, so a new one
// can't get the same address and pass for it. It is asked after the calls that can lead to the
// outside.
void RenderPipeline::Apply(TessalineObjects& objects) {
  // Whoever hears of the first frame or of an error can end the game, or start the next one.
  const auto hasEnded = [this, queue = _messageQueue] { return _messageQueue != queue; };

  objects.BeginFrame(_frameData->Diff);
  for (const auto& each : _frameData->SoundCommands) objects.ProcessSoundCommand(each);
  // Unloading goes first, so a file in both lists is loaded afresh.
  for (const auto& each : _frameData->UnloadAssetRequests) {
    if (_tessalineFiles) _tessalineFiles->UnloadTessalineFile(each);
  }
  for (const auto& each : _frameData->LoadAssetRequests) {
    HandleLoadAssetRequest(each);
    if (hasEnded()) return;
  }
  objects.ProcessRemoveList(_frameData->RemoveElements);

  if (_frameData->ContainsGraphicalData()) {
    if (auto* masks = MaskManager::Instance()) masks->StartFrame();
    if (_awaitingFirstGraphicalRenderFrame && !_frameData->Sprite2DCommands.empty()) {
      // Cleared before the call, so a frame applied from within it can't report the first frame
      // again.
      _awaitingFirstGraphicalRenderFrame = false;
      if (const auto page = CallbackInterface::Instance()) page->InformFirstFrameRendered();
      if (hasEnded()) return;
    }
    for (const auto& each : _frameData->UpdateMaskCommands) objects.ProcessUpdateMaskCommand(each);
    for (const auto& each : _frameData->UpdateMaskExCommands) objects.ProcessUpdateMaskExCommand(each);
    for (const auto& each : _frameData->Sprite2DCommands) objects.ProcessSpriteCommand(*each);
    for (const auto& each : _frameData->Text2DCommands) objects.ProcessText2dCommand(*each);
    for (const auto& each : _frameData->SkeletonCommands) objects.ProcessSkeletonCommand(each);
    // In a full frame the depth comes from the index of each command. In a difference frame many
    // elements have no command, so the whole list is walked: the first element gets -0.04, the
    // second -0.06.
    if (_frameData->Diff) {
      // Done before the walk, so removed elements take up no depth step.
      _renderList->RemoveList(_frameData->RemoveElements);
      _renderList->PerformZDepthUpdates(
          kDepthStep, !_frameData->UpdateMaskCommands.empty(),
          [&](std::uint32_t element, ObjectType type) { return objects.Find(element, type); });
    }
  }
  if (auto* videos = VideoManager::Instance()) videos->PrepareFrameRender();
  objects.EndFrame();
}

void RenderPipeline::HandleLoadAssetRequest(const std::string& fileName) {
  if (!_tessalineFiles) return;
  if (!_tessalineFiles->LoadTessalineFile(fileName)) _errorHandler("Could not load file " + fileName, true);
  // The error handler may have unassigned the files, so the pointer is checked again.
  if (!_tessalineFiles) return;
  // The list is held locally because the handler can change or unassign the files during the loop.
  const std::vector<std::string> errors = _tessalineFiles->LoadingErrors();
  for (const std::string& each : errors) _errorHandler(each, false);
}

// Dropping the queue makes a running Apply stop at its next hasEnded and later frames be ignored.
// The frame data is left alone, since that Apply may still be iterating over it; the guard in
// ApplyOldestFrame clears it.
void RenderPipeline::Dispose() {
  _messageQueue = nullptr;
  _renderList->Reset();
  Unregister();
}

}  // namespace qs::script_rendering
