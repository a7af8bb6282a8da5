#pragma once

#include <optional>
#include <source_location>
#include <string>
#include <type_traits>

#include "engine/scene/fields.h"

namespace qs {

class Scene;

// Names something on the stage: by itself, or as one would say it. "CloseButton" is the nearest part of that name;
// "Panel/CloseButton" lies somewhere below a Panel; "Row[2]" is the third of several.
//
// A name is that of an object, of a field that refers to it, or of its component's class. Neither letter case nor a
// leading underscore counts.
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

  std::optional<Handle<GameObject>> Object;  // none: the whole stage
  std::string Path;                          // from there; empty: that object itself
  Place Asked;                               // where in the test
};

// A test asked for something that the player could not do, or see. The message says where, and why not.
class StageException : public ExceptionOf<StageException> {
 public:
  StageException(const std::string& reason, const Part::Place& asked);
};

// Throws StageException, with the nearest parts that there are, when none has that name, or when several have it.
GameObject& FindPart(const Scene& scene, const Part& part);

// "/Canvas/MissionsView/CloseButton"
std::string PathOf(const GameObject& object);

}  // namespace qs
