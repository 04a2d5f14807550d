#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <string>

#include "engine/content/Names.h"
#include "engine/scene/Component.h"

class Image;
class Label;
class Object;

// A button that a feature brings to the main screen: its template lies in the folder of its place below assets/screen/,
// and GameScreen::Button finds it by its name there.
class ScreenButton final : public Component {
public:
    // Of those that share a place the smallest stands in front; it may change, as what ends first does.
    double _order = 0;
    int _trayOrder = 0; // in the tray the smallest is the first; it never changes, so that fingers find it there
    Term _name;         // this and the rest is what the tray shows of it
    Ref<Label> _title;  // its name on the button, which gives way to that of a place that it shares
    Ref<Image> _picture;
    Ref<Label> _status; // what there is to say about it
    Ref<Object> _marker;
    bool _actsAtOnce = false;     // while it stands in front: those behind it wait until it is gone
    bool _comesWithBoost = false; // GameScreen::SetButtonsState shows and hides it

    const char* statusTerm = nullptr; // how the tray says _status; none: as it stands there
    bool staysShown = false;          // whatever SetButtonsState says
    bool isLocked = false;            // leads nowhere yet: gives way to those that share its place and do

    void Click() const; // as a finger would

    // Stands in front of its place, and needs no tray, for as long as somebody keeps what this returns. Of several the
    // last one asked for does.
    std::shared_ptr<void> StandInFront();
    static std::shared_ptr<void> PutInFront(const Object& target);      // if that is such a button, or a part of one
    int PlaceInFront() const { return _inFront.expired() ? 0 : _rank; } // the highest is there; 0: it wasn't asked for

private:
    std::weak_ptr<void> _inFront;
    int _rank = 0;
};
BOOST_DESCRIBE_STRUCT(ScreenButton, (),
                      (_order, _trayOrder, _name, _title, _picture, _status, _marker, _actsAtOnce, _comesWithBoost))
