#pragma once
#include "engine/scene/Event.h"

class Collider;
struct Collision;

// Events by what they tell.
using BoolEvent = Event<bool>;
using FloatEvent = Event<float>;
using StringEvent = Event<std::string>;
using CollisionEvent = Event<Collision>;
using ColliderEvent = Event<Collider*>;  // never null
