#include "engine/media/silent_audio_output.h"

#include <algorithm>
#include <thread>
#include <utility>

#include "engine/media/audio_clip.h"

namespace qs {

void SilentAudioOutput::Play(std::vector<Voice> voices, double now) {
  double time = std::exchange(_playedUntil, now);
  std::erase_if(voices, [](const Voice& each) { return !each.Clip->IsStreamed(); });
  const bool isIdle = voices.empty();
  _mixer.SetVoices(std::move(voices));
  if (isIdle) return;

  // Streams expect to be read off the main thread.
  std::thread([&] {
    constexpr int kRate = 44100;
    constexpr double kMostToCatchUp = 10;  // seconds; limits the work after a long pause
    time = std::max(time, now - kMostToCatchUp);
    std::vector<float> pairs;
    while (time < now) {
      const double count = std::clamp((now - time) * kRate, 1.0, 1024.0);
      pairs.resize(2 * static_cast<std::size_t>(count));
      _mixer.Mix(time, kRate, pairs);
      time += static_cast<double>(pairs.size() / 2) / kRate;
    }
  }).join();
}

}  // namespace qs
