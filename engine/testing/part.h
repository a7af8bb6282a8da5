#pragma once

#include <optional>
#include <source_location>
#include <string>
#include <type_traits>

#include "engine/scene/fields.h"

namespace qs {

class Scene;

// Identifies an object on the stage, directly or by a path. "CloseButton" is the nearest part of that name;
// "Panel/CloseButton" is anywhere below a Panel; "Row[2]" is the third of several.
//
// A name matches an object, a field that refers to it, or its component's class. Letter case and a leading underscore
// are ignored.
class Part {
 public:
  using Place = std::source_location;

  Part(const char* path, Place asked = Place::current()) : Path(path), Asked(asked) {}
  Part(std::string path, Place asked = Place::current()) : Path(std::move(path)), Asked(asked) {}
  Part(GameObject& object, Place asked = Place::current()) : Object(&object), Asked(asked) {}
  Part(Component& component, Place asked = Place::current()) : Object(&component.Owner()), Asked(asked) {}
  template <class T>
  Part(const Handle<T>& handle, Place asked = Place::current()) : Object(OwnerOf(handle.Get())), Asked(asked) {}
  // A part within another: {row, "BuyButton"}.
  Part(const Part& within, const std::string& path, Place asked = Place::current())
      : Object(within.Object), Path(within.Path.empty() ? path : within.Path + "/" + path), Asked(asked) {}

  std::optional<Handle<GameObject>> Object;  // where the search starts; unset means the whole stage
  std::string Path;                          // relative to Object; empty means Object itself
  Place Asked;                               // the source location in the test
};

// Thrown when a test asks for something that the player could not do or see. The message gives the location and reason.
class StageException : public ExceptionOf<StageException> {
 public:
  StageException(const std::string& reason, const Part::Place& asked);
};

// Throws StageException, listing the closest parts, if no part or more than one part has that name.
GameObject& FindPart(const Scene& scene, const Part& part);

// "/Canvas/MissionsView/CloseButton"
std::string PathOf(const GameObject& object);

}  // namespace qs
