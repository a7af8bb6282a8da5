/*
 * Shared support for fuzz targets that load materials. One helper runs a load against a fresh
 * factory in an engine that lives as long as the process, then uses and releases what was loaded.
 * The other gives the mutator a valid example to start from.
 */
#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <string>

#include "client/features/script_rendering/files/tessaline_file_contents.h"
#include "client/features/script_rendering/materials/audio_clip_material.h"
#include "client/features/script_rendering/materials/materials_factory.h"
#include "client/features/script_rendering/materials/testing/fake_sound_decoder.h"
#include "engine/engine.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"

extern "C" std::size_t LLVMFuzzerMutate(std::uint8_t* data, std::size_t size, std::size_t maxSize);

namespace qs::script_rendering {

// Lets a new materials factory load something, plays the sounds, and releases everything. The load may throw.
inline void WithMaterialsFactory(const std::function<void(MaterialsFactory&, TessalineFileContents&)>& load) {
  // The platform must come before the engine, and the fake decoder must be installed before the
  // engine is made.
  static FakePlatform platform;
  static const auto engine = [] {
    FakeSoundDecoder::Install(*platform.Libraries);
    return Make<Engine>();
  }();
  GameObject& endpoint = engine->GetScene().Create("Endpoint");
  auto& factory = endpoint.Add<MaterialsFactory>();
  TessalineFileContents contents{.File = "fuzzed"};
  try {
    load(factory, contents);
  } catch (const Exception&) {
  }
  // This also runs after a load that threw, so half-loaded contents are used and released too.
  // Hashes without an audio clip are skipped.
  for (const std::uint32_t hash : contents.Hashes) {
    float samples[3000];
    if (const auto& clip = factory.GetAudioClip(hash)) clip->DecodeSampleRange(clip->Cells() / 2, samples);
  }
  factory.CleanUp_Stage1();
  factory.CleanUpAudio_Stage2();
  Destroy(endpoint);
  engine->Step(0);
}

// Mutates the input, or starts with the valid example if there is none yet.
inline std::size_t MutateFrom(const std::string& example, std::uint8_t* data, std::size_t size, std::size_t maxSize) {
  // An input of one byte counts as none. The example is copied only if it fits into the buffer of
  // maxSize bytes.
  if (size > 1 || example.size() > maxSize) return LLVMFuzzerMutate(data, size, maxSize);
  std::copy(example.begin(), example.end(), data);
  return example.size();
}

}  // namespace qs::script_rendering
