#pragma once

#include <memory>
#include <string>

#include "base/object.h"

namespace qs::script_rendering {

class MaterialsFactory;
struct TessalineFileContents;

// Reads a scene file and gives its assets to the materials factory.
class TessalineDeserializer {
 public:
  // The contents get the hashes of the new materials.
  TessalineDeserializer(const std::string& path, MaterialsFactory& factory, TessalineFileContents& contents);

  // False if there is no such file or it is damaged. Assets that were read before the damage stay loaded.
  bool IsValid() const { return _isValid; }

 private:
  bool _isValid = false;
};

}  // namespace qs::script_rendering
