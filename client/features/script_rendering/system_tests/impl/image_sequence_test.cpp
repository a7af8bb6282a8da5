/*
 * Plays the selected sequence on a square, at no more than one frame per update. The button picks
 * the next sequence, and OnUpdate looks up the texture and the rectangle of each frame as its turn
 * comes.
 */
#include "client/features/script_rendering/materials/image_sequence.h"
#include "client/features/script_rendering/materials/materials_factory.h"
#include "client/features/script_rendering/materials/texture_material.h"
#include "client/features/script_rendering/media/screen_controls.h"
#include "client/features/script_rendering/system_tests/impl/test_surface.h"

namespace qs::script_rendering {

// Plays one image sequence of the game after the other.
class ImageSequenceTest final : public Component {
 private:
  static constexpr float kFrameSeconds = 1.0f / 30;

  void OnStart() override {
    _surface = TestSurface(*this, "ImageSequenceTest");
    ScreenControls(*this).AddButton("I", {10, 100, 50, 50}, {this, &ImageSequenceTest::SelectNext});
  }

  void SelectNext() {
    const auto find = [](std::uint32_t key) { return MaterialsFactory::Instance()->GetImageSequence(key); };
    const auto key = _steps.Next(1, [&](std::uint32_t each) { return find(each) != nullptr; });
    // Without any sequence this becomes null, and OnUpdate does nothing.
    _sequence = key ? find(*key) : nullptr;
    _frame = 0;
  }

  void OnUpdate(float seconds) override {
    // An empty sequence must stop here, as its size is the divisor below.
    if (!_sequence || _sequence->Sequence.empty()) return;
    _seconds += seconds;
    if (_seconds <= kFrameSeconds) return;
    // The rest of the time is dropped. With updates of 20 ms a frame changes after 40 ms, 25 times
    // a second instead of 30.
    _seconds = 0;
    // Advances before showing, so a sequence of two frames starts with frame 1 and then shows
    // frame 0.
    _frame = (_frame + 1) % _sequence->Sequence.size();
    const MaterialsFactory* materials = MaterialsFactory::Instance();
    const auto texture = materials ? materials->GetTextureMaterial(_sequence->Sequence[_frame]) : nullptr;
    // There may be fewer rectangles than frames. Such a frame, or one without its texture, leaves
    // the last picture up.
    if (texture && _frame < _sequence->SequenceRects.size()) {
      _surface.Show(texture->EngineTextureMaterial(), _sequence->SequenceRects[_frame]);
    }
  }

  TestSurface _surface;
  MaterialSteps _steps;
  std::shared_ptr<ImageSequence> _sequence;
  std::size_t _frame = 0;
  float _seconds = 0;
};

}  // namespace qs::script_rendering

template class qs::KnownComponent<qs::script_rendering::ImageSequenceTest>;
