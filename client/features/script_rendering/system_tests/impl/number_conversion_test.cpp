/*
 * Times four converters, two for floats and two for unsigned integers, on generated text. Each has
 * a button, and a press runs the converter many times, logs the milliseconds and writes them on
 * the button. Both converters of a kind get the same sample, so their times can be compared.
 */
#include <algorithm>
#include <chrono>
#include <vector>

#include "base/format.h"
#include "base/log/log.h"
#include "client/features/script_rendering/frames/string_payload_decoder.h"
#include "client/features/script_rendering/media/screen_controls.h"
#include "engine/scene/component.h"
#include "engine/ui/text.h"

namespace qs::script_rendering {

// Compares the two ways to read the numbers of a frame.
class NumberConversionTest final : public Component {
 private:
  static constexpr int kRepeatCount = 10000;

  template <class Number>
  using Convert = std::size_t (*)(std::string_view, int, std::size_t&, std::span<Number>);

  void OnStart() override {
    // 4026531840 is above 2147483647, so the sample also covers values that do not fit into a
    // signed 32-bit integer.
    const std::string floats = MakeSample("-123.4375", "0.5", 7852), uints = MakeSample("4026531840", "17", 2176);
    AddTest<float>(0, "doFloatTestNew: ", "new", floats, &StringPayloadDecoder::ConvertToFloatsOnePass);
    AddTest<float>(1, "doFloatTestOld: ", "old", floats, &StringPayloadDecoder::ConvertToFloats);
    AddTest<std::uint32_t>(2, "doUintTestNew: ", "new", uints, &StringPayloadDecoder::ConvertToUIntsOnePass);
    AddTest<std::uint32_t>(3, "doUintTestOld: ", "old", uints, &StringPayloadDecoder::ConvertToUInts);
  }

  // Numbers with commas between them, as many as fit into the length.
  static std::string MakeSample(const std::string& longNumber, const std::string& shortNumber, std::size_t length) {
    std::string sample = shortNumber;
    // The 2 stands for the two commas. For the integers a round adds 14 characters: 2 + 155 * 14 =
    // 2172 is the last length within 2176, which makes 311 numbers.
    while (sample.size() + longNumber.size() + shortNumber.size() + 2 <= length) {
      sample += "," + longNumber + "," + shortNumber;
    }
    return sample;
  }

  template <class Number>
  void AddTest(int row, const std::string& label, const char* way, const std::string& sample, Convert<Number> convert) {
    // The rows share one set of controls, so row 0 has to be added first.
    if (row == 0) _controls = ScreenControls(*this);
    // The callback is needed to create the button, but the label exists only afterwards. Both
    // share this slot, which is filled below. The sample is copied into the callback, as the
    // string in OnStart is gone by the time of a press.
    const auto text = std::make_shared<Handle<Text>>();
    const auto run = [=, this] {
      const auto milliseconds = Measure<Number>(sample, convert);
      Log::Error(this, "tickCount, {0}: {1}", way, milliseconds);
      (*text)->SetText(Format("{0}{1}", label, milliseconds));
    };
    *text = &_controls.AddButton(label + "0", {0, 100.0f * static_cast<float>(row), 800, 100}, {this, run});
  }

  template <class Number>
  static std::int64_t Measure(const std::string& sample, Convert<Number> convert) {
    // Commas stand only between numbers, so 310 commas mean 311 numbers.
    std::vector<Number> numbers(static_cast<std::size_t>(std::ranges::count(sample, ',')) + 1);
    const auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < kRepeatCount; ++i) {
      // Passed by reference, so each round needs a new one to start at the beginning.
      std::size_t position = 0;
      convert(sample, static_cast<int>(numbers.size()), position, numbers);
    }
    // The time of all rounds together, cut to whole milliseconds: 250 means 25 microseconds for
    // one conversion.
    return std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now() - start).count();
  }

  ScreenControls _controls;
};

}  // namespace qs::script_rendering

template class qs::KnownComponent<qs::script_rendering::NumberConversionTest>;
