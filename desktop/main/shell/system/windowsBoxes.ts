import { basename, dirname } from 'node:path'
import type { FileFilter, NativeBoxes } from '../DesktopShell'
import { runPowerShell } from './runPowerShell'

/** A box of our own, because the system's message box can't say what its buttons do. */
const MESSAGE = `Add-Type -AssemblyName System.Windows.Forms, System.Drawing
[Windows.Forms.Application]::EnableVisualStyles()
$form = New-Object Windows.Forms.Form -Property @{
  Text = $box.name; TopMost = $true; StartPosition = 'CenterScreen'; FormBorderStyle = 'FixedDialog'
  MinimizeBox = $false; MaximizeBox = $false; ShowInTaskbar = $true; AutoSize = $true; AutoSizeMode = 'GrowAndShrink'
  Font = [Drawing.SystemFonts]::MessageBoxFont; Padding = New-Object Windows.Forms.Padding 16
}
$rows = New-Object Windows.Forms.FlowLayoutPanel -Property @{ FlowDirection = 'TopDown'; AutoSize = $true; WrapContents = $false }
$text = New-Object Windows.Forms.Label -Property @{
  Text = $box.text; UseMnemonic = $false; AutoSize = $true
  MaximumSize = New-Object Drawing.Size 460, 0; Margin = New-Object Windows.Forms.Padding 3, 3, 3, 16
}
$row = New-Object Windows.Forms.FlowLayoutPanel -Property @{ AutoSize = $true; WrapContents = $false; Anchor = 'Right' }
$script:chosen = $box.cancelId
for ($index = 0; $index -lt $box.buttons.Count; $index++) {
  $button = New-Object Windows.Forms.Button -Property @{
    Text = $box.buttons[$index]; Tag = $index; UseMnemonic = $false; AutoSize = $true; TabIndex = $index
  }
  $button.Add_Click({ $script:chosen = $this.Tag; $form.Close() })
  $row.Controls.Add($button)
  if ($index -eq $box.defaultId) { $form.AcceptButton = $button; $form.ActiveControl = $button }
  if ($index -eq $box.cancelId) { $form.CancelButton = $button }
}
$rows.Controls.AddRange(@($text, $row))
$form.Controls.Add($rows)
[void]$form.ShowDialog()
$script:chosen`

const PATH = `Add-Type -AssemblyName System.Windows.Forms
$dialog = New-Object "Windows.Forms.$($box.kind)"
foreach ($property in $box.properties.PSObject.Properties) { $dialog.($property.Name) = $property.Value }
$owner = New-Object Windows.Forms.Form -Property @{ TopMost = $true }
if ($dialog.ShowDialog($owner) -eq 'OK') { if ($box.kind -eq 'FolderBrowserDialog') { $dialog.SelectedPath } else { $dialog.FileName } }`

/** Boxes on Windows. */
export const windowsBoxes = (name: string): NativeBoxes => ({
  async showMessage({ message, detail, buttons, defaultId, cancelId }) {
    const text = detail ? `${message}\n\n${detail}` : message
    const box = { name, text, buttons, defaultId, cancelId }
    const { code, output, complaint } = await runPowerShell(MESSAGE, box)
    if (code !== 0) throw new Error(complaint)
    return Number(output)
  },
  chooseFile: ({ title, filters }) =>
    choosePath('OpenFileDialog', { Title: title, Filter: filterText(filters) }),
  chooseFolder: ({ title, message }) =>
    choosePath('FolderBrowserDialog', { Description: message ?? title }),
  chooseTarget: ({ title, filters, defaultPath }) =>
    choosePath('SaveFileDialog', {
      Title: title,
      Filter: filterText(filters),
      InitialDirectory: dirname(defaultPath),
      FileName: basename(defaultPath),
    }),
})

async function choosePath(kind: string, properties: object): Promise<string | null> {
  const { code, output, complaint } = await runPowerShell(PATH, { kind, properties })
  if (code !== 0) throw new Error(complaint)
  return output.replace(/\r?\n$/, '') || null
}

const filterText = (filters: readonly FileFilter[]) =>
  filters
    .map(({ name, extensions }) => `${name}|${extensions.map((each) => `*.${each}`).join(';')}`)
    .join('|')
