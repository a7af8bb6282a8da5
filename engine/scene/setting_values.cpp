/*
 * Converts JSON values from templates into typed settings and reports unsuitable values as
 * TemplateException. The overloads build on each other: vectors, colors and rectangles go through
 * ReadNumbers, which reads each item with the float overload, which in turn uses the one for
 * double.
 */
#include "engine/scene/setting_values.h"

#include "base/json.h"
#include "engine/scene/template_scope.h"

namespace qs {
namespace {

// Turns a JsonException into the TemplateException that the header promises to callers.
template <class T>
void ReadPlain(const Json& json, T& value) {
  try {
    value = json.As<T>();
  } catch (const JsonException& failure) {
    throw TemplateException(failure.Message());
  }
}

// Vectors are written as lists of numbers.
void ReadNumbers(const Json& json, std::initializer_list<float*> values, std::size_t required) {
  const JsonArray& items = json.Items();
  if (items.size() < required || items.size() > values.size()) {
    throw TemplateException("expected a list of " + std::to_string(values.size()) + " numbers, got " + json.ToString());
  }
  auto item = items.begin();
  for (float* each : values) {
    // Values without an item keep what they held: [1, 2] sets X and Y of a Vector3 and leaves Z
    // alone. If an item fails, those before it are already written.
    if (item != items.end()) ReadSetting(*item++, *each);
  }
}

}  // namespace

void ReadSetting(const Json& json, bool& value) { ReadPlain(json, value); }
void ReadSetting(const Json& json, std::int32_t& value) { ReadPlain(json, value); }
void ReadSetting(const Json& json, std::int64_t& value) { ReadPlain(json, value); }
void ReadSetting(const Json& json, double& value) { ReadPlain(json, value); }
void ReadSetting(const Json& json, std::string& value) { ReadPlain(json, value); }
void ReadSetting(const Json& json, float& value) {
  double exact = 0;
  ReadSetting(json, exact);
  value = static_cast<float>(exact);
}
void ReadSetting(const Json& json, Vector2& value) { ReadNumbers(json, {&value.X, &value.Y}, 2); }
void ReadSetting(const Json& json, Vector3& value) { ReadNumbers(json, {&value.X, &value.Y, &value.Z}, 2); }
void ReadSetting(const Json& json, Vector4& value) { ReadNumbers(json, {&value.X, &value.Y, &value.Z, &value.W}, 4); }
void ReadSetting(const Json& json, Color& value) { ReadNumbers(json, {&value.R, &value.G, &value.B, &value.A}, 3); }
void ReadSetting(const Json& json, Rectangle& value) {
  ReadNumbers(json, {&value.X, &value.Y, &value.Width, &value.Height}, 4);
}

void ReadElements(const Json& list, const std::function<void(const Json&)>& read) {
  if (!list.IsArray()) throw TemplateException(std::string("expected a list, got ") + NameOf(list.GetKind()));
  for (std::size_t i = 0; i < list.Items().size(); ++i) {
    try {
      read(list[i]);
    } catch (const Exception& failure) {
      // Each level puts its index in front, so in a list of lists a failure at item 0 of item 2
      // reads "2: 0: ...".
      throw TemplateException(std::to_string(i) + ": " + failure.Message());
    }
  }
}

// Lets the overload for optional values in the header test for null, although Json is only
// declared there.
bool IsNone(const Json& json) { return json.IsNull(); }

}  // namespace qs
