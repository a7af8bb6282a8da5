/*
 * Records a page's messages into a folder of its own: an intro, numbered compressed batches and an
 * outro. The caller's thread collects messages in memory and queues each full batch, and a second
 * thread writes the batches to disk. The lock guards the queue and the flag that ends the writer,
 * while the batch being collected belongs to the caller's thread alone. Destruction waits until
 * the queue is written.
 */
#include "client/features/script_rendering/bridge/impl/qvx_recorder.h"

#include <utility>

#include "base/enum_name.h"
#include "base/json.h"
#include "base/json_writer.h"
#include "base/log/log.h"
#include "base/text.h"
#include "base/time_format.h"
#include "client/core/network/secret_mask.h"
#include "client/features/script_rendering/materials/materials_factory.h"
#include "client/features/script_rendering/media/on_screen_debug.h"
#include "client/features/script_rendering/objects/tessaline_camera.h"
#include "engine/device/device.h"
#include "engine/files/archive_writer.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::script_rendering {
namespace {

// A recording is a tool, so the game goes on without it.
template <class Work>
void TryToRecord(const Work& work) {
  // Only failures of input and output are swallowed; other exceptions pass through.
  try {
    work();
  } catch (const IoException& failure) {
    Log::Error("QvxRecorder", "The page's messages cannot be recorded: {0}", failure);
  }
}

}  // namespace

QvxRecorder::QvxRecorder(const std::string& serverUrl, const std::string& gameName)
    : _files(Platform::Share<IFiles>()) {
  const std::string platform = EnumName(MaterialsFactory::SimulatedPlatform);
  // A slash in the game's name would add a level of folders, so "a/b" becomes "a_b".
  const std::string name = Format("{0}_{1}_{2}", ReplaceAll(gameName, "/", "_"), platform,
                                  FormatDateTime(DateTime::Now(), "yyyyMMdd_HH_mm_ss"));
  _folder = JoinPath(JoinPath(Platform::Get<Folders>().Persistent, "Recordings"), name);

  const auto* camera = TessalineCamera::Instance();
  const Rectangle game = camera ? camera->RequestedGameRectangle() : Rectangle();
  const Json intro = JsonObject{{"streaming_frequency", kMessagesPerFile},
                                {"server_url", serverUrl},
                                {"platform", platform},
                                {"game_width", game.Width},
                                {"game_height", game.Height},
                                {"game_x_offset", game.X},
                                {"game_y_offset", game.Y},
                                {"target_frame_rate", Platform::Get<IDevice>().TargetFrameRate},
                                {"compressed_stream", true}};
  TryToRecord([&] { _files->Write(JoinPath(_folder, "outstream.qvx.json"), intro.ToString()); });
  ReportSize();
  // Started last, because the thread reads the folder's path without the lock.
  _thread = std::thread([this] { SaveBatches(); });
}

QvxRecorder::~QvxRecorder() {
  JsonObject outro{{"message_count", _messageCount}};
  if (const auto* debug = OnScreenDebug::Instance()) outro["debug_timings"] = debug->OutputAsJson();
  TryToRecord([&] { _files->Write(JoinPath(_folder, "outro.qvx.json"), Json(std::move(outro)).ToString()); });
  // Passes on the messages of the unfinished batch. It has to come before the flag, or the writer
  // could find the queue empty and end without them.
  HandOver();
  {
    const std::lock_guard lock(_lock);
    // Set under the lock, so the change cannot slip in between the writer's check and its wait,
    // where the notification would be missed.
    _isComplete = true;
  }
  _changed.notify_one();
  _thread.join();
}

void QvxRecorder::SaveFrame(std::string_view message) {
  const DateTime now = DateTime::Now();
  // The durations count from the first message, which gets 0.
  if (_messageCount == 0) _start = now;
  const auto* debug = OnScreenDebug::Instance();
  _messages.push_back({.Id = _messageCount,
                       .Message = std::string(message),
                       .Duration = (now - _start).TotalMilliseconds(),
                       .Time = FormatDateTime(now, "HH:mm:ss.ffff"),
                       .Fps = debug ? debug->GetDebugValue("fps") : 0});
  // The counter is raised only after the batch is handed over, because the batch's number is
  // computed from it. With 100 messages per file, the hundredth is stored at count 99 and 99 / 100
  // gives batch 0; a rest handed over at count 130 gets number 1.
  if (_messages.size() == kMessagesPerFile) {
    HandOver();
    ReportSize();
  }
  ++_messageCount;
}

void QvxRecorder::HandOver() {
  {
    const std::lock_guard lock(_lock);
    // The exchange leaves an empty list behind for the next batch.
    _toWrite.push_back({_messageCount / kMessagesPerFile, std::exchange(_messages, {})});
  }
  _changed.notify_one();
}

void QvxRecorder::ReportSize() const {
  auto* debug = OnScreenDebug::Instance();
  if (!debug) return;
  // Measures what is on disk, so batches that still wait in the queue are not included. 3145728
  // bytes are shown as 3.
  TryToRecord([&] {
    const float megabytes = static_cast<float>(_files->Size(_folder)) / (1 << 20);
    debug->ReportDebugValue("Recording", megabytes, {.AlwaysDisplay = true, .Unit = "mb"});
  });
}

void QvxRecorder::SaveBatches() {
  std::unique_lock lock(_lock);
  while (true) {
    _changed.wait(lock, [this] { return _isComplete || !_toWrite.empty(); });
    // The wait also ends for completion, but the thread returns only when nothing is left to
    // write.
    if (_toWrite.empty()) return;
    const Batch batch = std::move(_toWrite.front());
    _toWrite.pop_front();
    // The lock is free during the slow writing, so that the thread that receives the page's
    // messages can queue the next batch meanwhile.
    lock.unlock();
    TryToRecord([&] { Save(batch); });
    lock.lock();
  }
}

void QvxRecorder::Save(const Batch& batch) const {
  JsonWriter writer;
  writer.OpenObject();
  writer.Name("samples");
  writer.OpenArray();
  for (const MessageInfo& each : batch.Messages) {
    writer.OpenObject();
    writer.Name("ts");
    writer.Text(each.Time);
    writer.Name("duration");
    writer.Real(each.Duration);
    writer.Name("fps");
    writer.Real(each.Fps);
    writer.Name("m_id");
    writer.Number(std::to_string(each.Id));
    writer.Name("message");
    // The messages are kept in memory as they came; the masking happens here, before they reach
    // the disk and off the caller's thread.
    writer.Text(network::MaskSecrets(each.Message));
    writer.CloseObject();
  }
  writer.CloseArray();
  writer.CloseObject();

  // The entry inside the archive has the name without the last ending: "stream_0.json" in
  // "stream_0.json.gz".
  const std::string name = Format("stream_{0}.json", batch.Number);
  ArchiveWriter file(JoinPath(_folder, name + ".gz"));
  file.Add(name, writer.Take());
  file.Finish();
}

}  // namespace qs::script_rendering
