/*
 * Registers the versus dialog, defines its static handle and opens it through CreateDialog.
 */
#include "lobby/versus_dialog.h"

REGISTER(VersusDialog, BaseDialog);

Handle<VersusDialog> VersusDialog::instance;

VersusDialog& VersusDialog::Show(const Ref<RankedLobby>&) { return CreateDialog<VersusDialog>(); }
