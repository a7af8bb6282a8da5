/*
 * Feeds small files made in memory to the sandbox's native media libraries, through the client's
 * audio clip and through the native entry points. Sound files must give the right samples in
 * several encodings, and files that are malformed or cut short must be refused. Each test needs a
 * Stage and UseNativeLibraries before its first file.
 */
#include <gmock/gmock.h>

#include "client/features/script_rendering/materials/audio_clip_material.h"
#include "client/features/script_rendering/media/native_entry_points.h"
#include "engine/testing/stage.h"
#include "sandbox/games/media_files.h"
#include "sandbox/games/native_libraries.h"

namespace qs::sandbox {
namespace {

using script_rendering::AudioClipMaterial;
using testing::ElementsAre;
using testing::FloatNear;

std::vector<std::uint8_t> BytesOf(const std::string& file) { return {file.begin(), file.end()}; }

std::vector<float> Read(AudioClipMaterial& clip, int position, std::size_t count) {
  // Filled with 9, which no sample here has, so that one left unwritten shows.
  std::vector<float> samples(count, 9);
  clip.DecodeSampleRange(position, samples);
  return samples;
}

TEST(VideoDecoderTest, DecodesWaveFiles) {
  Stage stage;
  UseNativeLibraries();
  std::vector<float> samples(5000);
  // A ramp with steps of 0.0002. The tolerance below is half of that, so reading one sample too
  // early or late fails.
  for (std::size_t i = 0; i < samples.size(); ++i) samples[i] = static_cast<float>(i) / 5000 - 0.5f;
  AudioClipMaterial clip(0, 1, BytesOf(MakeWaveFile(22050, samples)));
  EXPECT_EQ(clip.Cells(), 5000);
  EXPECT_EQ(clip.SampleRate(), 22050);
  const auto near = [](float value) { return FloatNear(value, 0.0001f); };
  EXPECT_THAT(Read(clip, 2047, 2), ElementsAre(near(samples[2047]), near(samples[2048])));
  // Past the end of the clip the samples are 0.
  EXPECT_THAT(Read(clip, 4999, 2), ElementsAre(near(samples[4999]), 0));
  EXPECT_THAT(Read(clip, 0, 1), ElementsAre(near(-0.5f)));

  // A file with another encoding, number of bits and data.
  const auto open = [](const char* encoding, const std::string& bits, const std::string& data) {
    // The file has no samples of its own, so the data can follow its header. The bytes replaced
    // are the low ones of the encoding, the bits per sample and the data's size, which must
    // therefore stay below 256.
    std::string file = MakeWaveFile(8000, {});
    file.replace(20, 1, encoding);
    file.replace(34, 1, bits);
    file.replace(40, 1, 1, static_cast<char>(data.size()));
    return Make<AudioClipMaterial>(0, 1, BytesOf(file + data));
  };
  // Samples of 8 bits are unsigned around 128: 0xC0 is 192, and (192 - 128) / 128 is 0.5.
  EXPECT_THAT(Read(*open("\1", "\x08", "\xC0\x40"), 0, 2), ElementsAre(0.5f, -0.5f));
  // The length is given because the data contains zero bytes. 0x400000 of 0x800000 is 0.5.
  EXPECT_THAT(Read(*open("\1", "\x18", {"\0\0\x40\0\0\xC0", 6}), 0, 2), ElementsAre(0.5f, -0.5f));
  EXPECT_THAT(Read(*open("\1", "\x20", {"\0\0\0\x40", 4}), 0, 1), ElementsAre(0.5f));
  // The same number of bits, but as a float: 0x3F000000 is 0.5.
  EXPECT_THAT(Read(*open("\3", "\x20", {"\0\0\0\x3F", 4}), 0, 1), ElementsAre(0.5f));
  for (const auto& unknown : {open("\2", "\x08", "\xC0"), open("\1", "\x07", "\xC0"),
                              Make<AudioClipMaterial>(0, 1, BytesOf("RIFF, but no wave file"))}) {
    // A file that cannot be read makes a clip without channels and does not throw.
    EXPECT_EQ(unknown->Channels(), 0);
  }
}

TEST(VideoDecoderTest, RefusesVideosThatAreShorterThanTheySay) {
  Stage stage;
  UseNativeLibraries();
  auto& native = script_rendering::NativeEntryPoints::Get();
  const std::string file = MakeVideoFile(5, 4, std::vector(3, std::vector<Color32>(20)));
  const auto isKnown = [&](const std::string& data) {
    native.VD_LoadVideoTexture(data.data(), static_cast<int>(data.size()), 3);
    const bool isLoaded = native.VD_RetrieveDecoderParamsForHash(3) != nullptr;
    // Unloaded each time, so that the next file under the same number cannot pass because of this
    // one.
    native.VD_UnloadVideoTexture(3);
    return isLoaded;
  };
  EXPECT_TRUE(isKnown(file));
  // From nothing at all to a single missing byte.
  for (const std::size_t length : {std::size_t{0}, std::size_t{10}, std::size_t{24}, file.size() - 1}) {
    EXPECT_FALSE(isKnown(file.substr(0, length))) << length;
  }
}

}  // namespace
}  // namespace qs::sandbox
